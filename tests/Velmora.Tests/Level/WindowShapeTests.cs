/*
 * Checks that the board, the bars and the messages of a level find their places when the window
 * has, or changes to, another shape. A test starts a LevelGame first, since the measurements go
 * through statics such as LevelStart.main, then sets the host window's size with Shape and runs
 * the game on so that the layout can follow. OnCanvas and Place bring board points and UI nodes
 * into the same canvas units, with zero in the middle, so that their positions can be compared
 * directly.
 */
using System.Numerics;
using Autopilot;
using Ostrel.Input;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Windows;
using Velmora.Board.Play;
using Velmora.Board.View;
using Velmora.ClientCore.Geometry;
using Velmora.Economy.Wallet;
using Velmora.Level.Display;
using Velmora.Level.Rules;
using Velmora.Tests.Board;

namespace Velmora.Tests.Level;

/// <summary>The player maximises the window, puts it back or drags its edge while he plays.</summary>
public class WindowShapeTests
{
    /// <summary>
    /// The order matters: tests take index 0 as the wide window and index 1 as the narrow one.
    /// </summary>
    private static readonly (int Width, int Height)[] Shapes = [(1920, 1080), (750, 1334), (1280, 1024), (900, 900), (2560, 1080), (600, 1300)];

    /// <summary>The whole board lies between the bars, in the middle, and its cells are never larger than those of nine columns.</summary>
    [Theory]
    [InlineData(750, 1334, 9, 9)]
    [InlineData(375, 667, 5, 5)]
    [InlineData(750, 1624, 6, 12)]
    [InlineData(750, 1334, 6, 12)]
    [InlineData(750, 1050, 9, 9)]
    [InlineData(900, 900, 12, 4)]
    public void The_board_fits_every_window(int width, int height, int columns, int rows)
    {
        using var level = new LevelGame(() => Designs.Create(columns, rows), width, height);
        AssertFits(columns, rows);

        // A window that changes its size takes the board along.
        Shape(level, (900, 1300));
        level.Game.Frame();
        AssertFits(columns, rows);
    }

    /// <summary>The size of a cell and of the bars beside the board, in canvas units.</summary>
    [Theory]
    [InlineData(2560, 1080, 9, 9, 109, 1)]
    [InlineData(1920, 1080, 9, 7, 120, 1)]
    [InlineData(1600, 1000, 7, 7, 140, .81f)]
    [InlineData(1600, 1000, 5, 4, 140, .81f)]
    [InlineData(1200, 900, 9, 9, 91, .77f)]
    [InlineData(1200, 900, 7, 7, 116, .77f)]
    [InlineData(1200, 1000, 9, 9, 74, .77f)]
    public void Wide_windows_belong_to_the_board(int width, int height, int columns, int rows, float cell, float bars)
    {
        using var level = new LevelGame(() => Designs.Create(columns, rows));
        Shape(level, (width, height));
        level.Game.Frame();
        // The board's corners are zero and its cell counts times slot_offset; projecting both
        // gives its extent on the canvas.
        var (low, high) = (OnCanvas(Vector3.Zero), OnCanvas(new Vector3(columns, rows, 0) * Project.main.slot_offset));
        Assert.Equal(cell, (high.X - low.X) / columns, 1f);
        // The sum of two opposite corners is twice the centre, so (0, 4) means a centre at (0, 2),
        // give or take half a unit.
        Assert.Equal(new Vector2(0, 4), low + high, static (a, b) => Vector2.Distance(a, b) < 1);

        var moves = LevelStart.main.levelTop;
        var boosters = LevelStart.main.levelBottom;
        Assert.Equal(bars, moves.Transform.LocalScale.X, .01f);
        Assert.Equal(bars, boosters.Transform.LocalScale.X, .01f);
        float edge = LevelStart.main.Node.Rect.Width / 2;
        // The bar needs 180 units to either side of its centre, shrunk with its scale, and 20 more
        // as a gap to the board. At a scale of .81 that is 145.8 units. The boosters below need 84
        // in the same way.
        Assert.InRange(Place(moves.Node).X, -edge + 180 * bars, low.X - 20 - 180 * bars);
        Assert.InRange(Place(boosters.Node).X, high.X + 20 + 84 * bars, edge - 84 * bars);
    }

    /// <summary>Collected tiles reach their counter at its new place; moves and goals count on.</summary>
    [Fact]
    public void Tiles_find_the_goal_that_has_moved()
    {
        using var level = new LevelGame(static () => Designs.Draw("RRGB GBGB BGBG GBGB"));
        level.Tap(new int2(0, 3));
        var counter = LevelStart.main.levelTop.Node.GetAll<TargetCounter>().Single();
        var flight = default(Scenode);
        // The condition also stores the node: flight stays null until a CollectionEffect exists,
        // and the loop ends on the first one found.
        level.Game.RunUntil(() => (flight = SceneLoader.FindAll<Velmora.Level.Goals.CollectionEffect>().FirstOrDefault()?.Node).IsAlive());
        // Lets the flight get under way, so that the counter moves while the tile is already
        // heading for its old place.
        level.Game.Run(.3);
        Shape(level, (1920, 1080));
        float nearest = float.MaxValue;
        level.Game.RunUntil(() =>
        {
            // The distance is taken before the text is checked, so the pass in which the count
            // reaches 18 is still measured.
            nearest = MathF.Min(nearest, Vector2.Distance(OnCanvas(flight!.Transform.Position), Place(counter.nodeTarget!)));
            return counter.counter!.Text == "18";
        }, atMost: 2);
        Assert.InRange(nearest, 0, 5);
        Assert.Equal(19, LevelGame.Moves);
    }

    /// <summary>The window changes ten times a second from the winning tap on, and while the last question stands.</summary>
    [Fact]
    public void A_bonus_counts_on_in_every_shape()
    {
        using var level = new LevelGame(static () =>
        {
            var design = Designs.Draw("RRGB GBGB BGBG GBGB");
            (design.movesCount, design.goals[0]["count_0"].Int) = (6, 2);
            return design;
        });
        level.Tap(new int2(0, 3));
        int changes = 0;
        Scenode? question = null;
        level.Game.RunUntil(() =>
        {
            // Integer division keeps a shape for six checks: 0 to 5 give the first, 6 to 11 the
            // second, and check 36 starts again with the first.
            Shape(level, Shapes[changes++ / 6 % Shapes.Length]);
            return (question = UiRoot.Instance.mRoot.TryFind(nameof(PopName.GameWinPanel))) != null;
        });
        Assert.InRange(LevelHelper.Instance.LevelClearReward, 45, 50);
        Assert.Equal($"{LevelHelper.Instance.LevelClearReward}", LevelStart.main.levelTop.Node.Get<Label>("content/LevelBonus/Count").Text);

        foreach (var shape in Shapes)
        {
            Shape(level, shape);
            level.Game.Run(.2);
            Assert.True(question!.IsAlive());
        }

        level.GoOnAfterWin();
        Assert.Equal("Level 2", LevelGame.Title);
        Assert.Empty(level.Game.Host.Errors);
    }

    /// <summary>What a booster does is told at the same place, even if the window changes while that still slides in or out.</summary>
    [Fact]
    public void A_sliding_sentence_finds_its_new_place()
    {
        using var level = new LevelGame(static () =>
        {
            MUserInfoManager.Instance.SetGoodsCount(GoodsId.Hammer, 3);
            return Designs.Create(wanted: 999);
        });
        var sentence = LevelStart.main.levelTop.Node.Find("infoBg");
        // Read before the window changes, as the place to which the sentence must return in the
        // narrow shape.
        var usual = sentence.Rect.AnchoredPosition;
        // The waits of .1 and .5 seconds, halved on the way out to .05 and .25, let the window
        // change at different points of the slide.
        foreach (float time in (float[])[.1f, .5f])
        {
            Shape(level, Shapes[1]);
            level.Game.Run(.5);
            // Clicking the booster toggles the sentence. Four clicks in a round show, hide, show
            // and hide it, so the next round starts with it hidden.
            Aim();
            level.Game.Run(time);
            Shape(level, Shapes[0]);
            level.Game.Run(1);
            Assert.Equal(new Vector2(180, -730), sentence.Rect.AnchoredPosition);
            Aim();
            level.Game.Run(time / 2);
            Shape(level, Shapes[1]);
            level.Game.Run(1);
            Assert.False(sentence.IsActive);
            Aim();
            level.Game.Run(1);
            Assert.Equal(usual, sentence.Rect.AnchoredPosition);
            Aim();
        }

        void Aim() => LevelStart.main.levelBottom.Node.Get<Button>("bg/content/BoosterItem1").Click();
    }

    /// <summary>It came in while the window was still narrow.</summary>
    [Fact]
    public void A_message_that_passes_by_leaves_the_wide_window()
    {
        using var level = new LevelGame(static () => Designs.Create(wanted: 999));
        PopWindowBuilder.Pop(PopName.GameTargetPanel);
        level.Game.Run(.6);
        var band = UiRoot.Instance.mRoot.Find($"{PopName.GameTargetPanel}/content");
        Shape(level, Shapes[0]);
        float farthest = 0;
        level.Game.RunUntil(() =>
        {
            // Holds the last position seen while the band lived, not a maximum; once the band is
            // gone its Rect is no longer read.
            farthest = band.IsAlive() ? band.Rect.AnchoredPosition.X : farthest;
            return !band.IsAlive();
        });
        Assert.InRange(farthest, 1700, 2000);
    }

    private static void AssertFits(int columns, int rows)
    {
        float cell = Project.main.slot_offset;
        var low = OnCanvas(Vector3.Zero);
        var high = OnCanvas(new Vector3(columns, rows, 0) * cell);
        var display = LevelStart.main.Node;
        // Canvas heights count from the middle, so a height of 1334 puts the upper limit at 667 -
        // 280 = 387.
        float top = display.Rect.Height / 2 - 280;
        var slot = display.Find("UIContainer/LevelBottom/bg/content/BoosterItem1");
        // The upper edge of the first booster slot: its centre in canvas units plus half its
        // height.
        float bottom = (slot.Transform.Position.Y * UiCanvas.UnitsAWorldUnit) + slot.Rect.Height / 2;
        Assert.InRange(high.Y, bottom, top);
        Assert.InRange(low.Y, bottom, top);
        // Nine columns of 74.1 take 666.9 units, within the 680 that the limit of 340 to the right
        // of a centred board allows. Twelve columns have to shrink to about 56.7.
        Assert.InRange((high.X - low.X) / columns, 30, 74.1f);
        Assert.Equal(0, (low.X + high.X) / 2, .5f);
        Assert.InRange(high.X, 0, 340);
    }

    private static void Shape(LevelGame level, (int Width, int Height) size) =>
        (level.Game.Host.Window.Width, level.Game.Host.Window.Height) = size;

    private static Vector2 Place(Scenode node) => new Vector2(node.Transform.Position.X, node.Transform.Position.Y) * UiCanvas.UnitsAWorldUnit;

    /// <summary>
    /// Goes from the board through the field camera to the screen, and from there into the UI's
    /// world, because board and UI share no coordinates.
    /// </summary>
    private static Vector2 OnCanvas(Vector3 board)
    {
        var place = UiView.ToWorld(GameCamera.main.fieldCamera.ToScreen(board)) * UiCanvas.UnitsAWorldUnit;
        return new Vector2(place.X, place.Y);
    }
}
