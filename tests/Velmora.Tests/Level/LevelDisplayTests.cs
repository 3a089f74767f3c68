/*
 * Follows a tap to what the player sees of it: the moves, the goal's counter, the sounds of
 * arrival and the level that comes next. Each test starts a LevelGame from a small drawn board,
 * taps its top left cell and reads the counter from the bar that LevelStart.main holds. Moves and
 * goal change at different times, so the tests let the clock run between the tap and the reading.
 */
using Autopilot;
using Ostrel.UI;
using Velmora.AppShell.Windows;
using Velmora.Board.Cells;
using Velmora.ClientCore.Geometry;
using Velmora.Level.Display;
using Velmora.Level.Rules;
using Velmora.Tests.Board;

namespace Velmora.Tests.Level;

public class LevelDisplayTests
{
    [Fact]
    public void A_tap_is_counted_flies_into_its_goal_and_wins_the_next_level()
    {
        using var level = new LevelGame(() => Designs.Draw("RRGB GBGB BGBG GBGB"));
        var counter = LevelStart.main.levelTop.Node.GetAll<TargetCounter>().Single();
        Assert.Equal("20", counter.counter!.Text);
        level.Tap(new int2(0, 3));
        Assert.Equal(19, LevelGame.Moves);
        // The move is taken off at once, but the goal still reads 20, because the two tiles have
        // not arrived yet. A second later it reads 18.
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
        // The condition also collects: each time it is asked it notes new sounds and any changed
        // number. Four tiles must give 20, 19, 18, 17, 16, which is five entries, hence the wait
        // for more than four. If two tiles were counted between two looks, a number would be
        // missing and the comparison below would fail.
        level.Game.RunUntil(() =>
        {
            // The set drops a clip that is met again while it still plays. Its order is that of
            // text, which agrees with the numbers as long as they have one digit.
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

    /// <summary>A won level leads home, and from there into the next one; a lost one begins again at once.</summary>
    [Theory]
    [InlineData(2, 20, "Level 2", 15)]
    [InlineData(20, 1, "Level 1", 12)]
    public void After_the_end_the_player_goes_on(int wanted, int moves, string title, int nextMoves)
    {
        using var level = new LevelGame(() =>
        {
            var design = Designs.Draw("RRGB GBGB BGBG GBGB");
            // The tap collects two reds. With 2 wanted and 20 moves that wins; with 20 wanted and
            // a single move it loses.
            design.goals[0]["count_0"].Int = wanted;
            design.movesCount = moves;
            return design;
        });
        level.Tap(new int2(0, 3));
        if (wanted == 2)
        {
            level.GoOnAfterWin();
        }
        else
        {
            // A loss passes through two windows: closing the first leads to the second, whose
            // button starts the level again.
            level.Answer(PopName.GameFailPanel, "BaseBoard/CloseButton");
            level.Answer(PopName.GameRetryPanel, "PlayButton");

            // Its pieces fall in, and never stand there before: one frame hears the answer, the next one builds.
            level.Game.Frame();
            level.Game.Frame();
            Assert.NotEmpty(Slot.all);
            Assert.All(Slot.all.Values, static cell => Assert.True(cell.chip!.falling));
            level.WaitForMove();
            Assert.All([LevelStart.main.levelTop.Node, LevelStart.main.levelBottom.Node], static bar => Assert.Equal(1, bar.Get<UiGroup>().Opacity));
        }

        // The lost level comes back with 12 moves, not with the single one set above, so the
        // replay does not use the altered design.
        Assert.Equal((title, nextMoves), (LevelGame.Title, LevelGame.Moves));
        Assert.Equal(0, LevelHelper.Instance.LevelClearReward);
        Assert.Empty(level.Game.Host.Errors);
    }
}
