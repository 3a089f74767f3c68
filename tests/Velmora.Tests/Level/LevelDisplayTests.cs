using System.Numerics;
using Autopilot;
using Ostrel.Input;
using Ostrel.UI;
using Velmora.AppShell.Windows;
using Velmora.Board.Cells;
using Velmora.Board.Play;
using Velmora.Board.View;
using Velmora.ClientCore.Geometry;
using Velmora.Level.Display;
using Velmora.Level.Rules;
using Velmora.Tests.Board;

namespace Velmora.Tests.Level;

public class LevelDisplayTests
{
    private const string Answer = "btn_connect/OkBtn";

    [Fact]
    public void A_tap_is_counted_flies_into_its_goal_and_wins_the_next_level()
    {
        using var level = new LevelGame(() => Designs.Draw("RRGB GBGB BGBG GBGB"));
        var counter = LevelStart.main.levelTop.Node.GetAll<TargetCounter>().Single();
        Assert.Equal("20", counter.counter!.Text);
        level.Tap(new int2(0, 3));
        Assert.Equal(19, LevelGame.Moves);
        Assert.Equal("20", counter.counter.Text);
        level.Game.Run(1);
        Assert.Equal("18", counter.counter.Text);
        Assert.Empty(level.Game.Host.Errors);
    }

    /// <summary>Whether they fly from their cells or out of the special piece that they have become, each takes one off and is heard.</summary>
    [Theory]
    [InlineData("RRRR. ..... ..... .....", 4)]
    [InlineData("RRRRR RR... ..... .....", 7)]
    public void Collected_tiles_are_counted_one_by_one(string board, int tiles)
    {
        using var level = new LevelGame(() => Designs.Draw(board));
        var number = LevelStart.main.levelTop.Node.GetAll<TargetCounter>().Single().counter!;
        level.Press(new int2(0, 3));
        var shown = new List<string>();
        var heard = new SortedSet<string>();
        level.Game.RunUntil(() =>
        {
            heard.UnionWith(level.Game.Host.Sound.Voices.Select(static voice => voice.Clip.Name).Where(static name => name.StartsWith("goal_arrives", StringComparison.Ordinal)));
            if (shown.LastOrDefault() != number.Text)
            {
                shown.Add(number.Text);
            }

            return shown.Count > tiles;
        }, atMost: 2);
        Assert.Equal(Enumerable.Range(0, tiles + 1).Select(static i => $"{20 - i}"), shown);
        Assert.Equal(Enumerable.Range(1, tiles).Select(static i => $"goal_arrives_{i}"), heard);
    }

    [Theory]
    [InlineData(2, 20, "Level 2", 15)]
    [InlineData(20, 1, "Level 1", 12)]
    public void After_the_end_the_next_level_begins(int wanted, int moves, string title, int nextMoves)
    {
        using var level = new LevelGame(() =>
        {
            var design = Designs.Draw("RRGB GBGB BGBG GBGB");
            design.goals[0]["count_0"].Int = wanted;
            design.movesCount = moves;
            return design;
        });
        level.Tap(new int2(0, 3));
        level.Answer(PopName.CommonDialogPanel, Answer);

        // Its pieces fall in, and never stand there before: one frame hears the answer, the next one builds.
        level.Game.Frame();
        level.Game.Frame();
        Assert.NotEmpty(Slot.all);
        Assert.All(Slot.all.Values, static cell => Assert.True(cell.chip!.falling));
        level.WaitForMove();
        Assert.Equal((title, nextMoves), (LevelGame.Title, LevelGame.Moves));
        Assert.Equal(0, LevelHelper.Instance.LevelClearReward);
        Assert.Empty(level.Game.Host.Errors);
    }

    /// <summary>The whole board lies between the bars, in the middle, and its cells are never larger than those of seven columns.</summary>
    [Theory]
    [InlineData(750, 1334, 9, 9)]
    [InlineData(375, 667, 5, 5)]
    [InlineData(750, 1624, 6, 12)]
    [InlineData(750, 1334, 6, 12)]
    [InlineData(750, 1050, 9, 9)]
    [InlineData(1200, 900, 12, 4)]
    public void The_board_fits_every_window(int width, int height, int columns, int rows)
    {
        using var level = new LevelGame(() => Designs.Create(columns, rows), width, height);
        AssertFits(columns, rows);

        // A window that changes its size takes the board along.
        (level.Game.Host.Window.Width, level.Game.Host.Window.Height) = (900, 1300);
        level.Game.Run(.1);
        AssertFits(columns, rows);
    }

    private static void AssertFits(int columns, int rows)
    {
        float cell = Project.main.slot_offset;
        var low = OnCanvas(Vector3.Zero);
        var high = OnCanvas(new Vector3(columns, rows, 0) * cell);
        var display = LevelStart.main.Node;
        if (UiCanvas.IsWide(display.Rect.Size))
        {
            Assert.InRange(high.Y, 0, 500);
            Assert.InRange(high.X, 0, display.Rect.Width / 2 - 306);
            return;
        }

        float top = display.Rect.Height / 2 - 280;
        var slot = display.Find("UIContainer/LevelBottom/bg/content/BoosterItem1");
        float bottom = (slot.Transform.Position.Y * UiCanvas.UnitsAWorldUnit) + slot.Rect.Height / 2;
        Assert.InRange(high.Y, bottom, top);
        Assert.InRange(low.Y, bottom, top);
        Assert.InRange((high.X - low.X) / columns, 30, 95.2f);
        Assert.Equal(0, (low.X + high.X) / 2, .5f);
        Assert.InRange(high.X, 0, 340);
    }

    private static Vector2 OnCanvas(Vector3 board)
    {
        var place = UiView.ToWorld(GameCamera.main.fieldCamera.ToScreen(board)) * UiCanvas.UnitsAWorldUnit;
        return new Vector2(place.X, place.Y);
    }
}
