/*
 * Checks a list of 5000 rows of different heights, of which only those near the view exist as
 * nodes. Fill notes in shown which index a node holds at the moment, and GetTop and GetBottom
 * measure where it lies. The tests drag, scroll and resize the list, and after these steps
 * AssertFull looks for gaps, wrong order and too many nodes.
 */
using System.Numerics;
using Ostrel.Scenes;
using Velmora.AppShell.Widgets;
using Velmora.AppShell.Windows;

namespace Velmora.Tests.AppShell;

public sealed class LongListTests : IDisposable
{
    private const int Count = 5000;

    private readonly WindowGame game = new();
    /// <summary>
    /// A node may be filled again for another row, so this holds the index it got last.
    /// </summary>
    private readonly Dictionary<Scenode, int> shown = [];
    private readonly RowList list;

    public LongListTests()
    {
        // Field initializers run before the constructor, so the game is up and UiRoot.Instance can
        // be used here.
        var node = new Scenode("List", UiRoot.Instance.mRoot);
        node.Rect.Size = new Vector2(500, 800);
        list = node.Add<RowList>();
        (list.TopOffset, list.BottomOffset, list.Spacing) = (20, 30, 10);
        var template = new Scenode("Row", UiRoot.Instance.mRoot);
        // Each row is 100 high here but gets another height in Fill, so the list has to correct
        // its guess as it meets them.
        template.Rect.Size = new Vector2(500, 100);
        list.Show(Count, template, Fill);
    }

    private IEnumerable<Scenode> Rows => list.Node.Find("Content").Children.Where(static row => row.IsActive).OrderByDescending(static row => row.Transform.Position.Y);

    public void Dispose() => game.Dispose();

    /// <summary>The rows above are met for the first time there, and are not as high as they were thought to be.</summary>
    [Theory]
    [InlineData(0, 30)]
    [InlineData(2500, -30)]
    [InlineData(2500, 30)]
    [InlineData(4999, -30)]
    public void RowsFollowTheFingerWithoutGaps(int start, int step)
    {
        list.ScrollTo(start);
        AssertFull();
        var window = game.Game.Host.Window;
        window.Pointer = new Vector2(375, 667);
        window.IsPointerDown = true;
        game.Game.Frame();
        // The first step starts the drag and isn't measured; the twenty after it are. A positive
        // step lifts the content and brings in later rows, a negative one earlier rows, so both
        // ends are left towards the middle.
        window.Pointer += new Vector2(0, step);
        game.Game.Frame();
        for (int i = 0; i < 20; i++)
        {
            var before = Rows.ToDictionary(row => shown[row], GetTop);
            window.Pointer += new Vector2(0, step);
            game.Game.Frame();
            AssertFull();
            // Only rows that were there before and after the step can be compared.
            Assert.All(Rows.Where(row => before.ContainsKey(shown[row])), row => Assert.Equal(before[shown[row]] + step, GetTop(row), .5f));
        }
    }

    [Fact]
    public void TheEndIsReachedExactlyAndGrows()
    {
        list.ScrollTo(Count - 1);
        AssertFull();
        // The view reaches from 400 to -400, and BottomOffset keeps 30 free: -400 + 30 = -370.
        Assert.Equal(-370, GetBottom(Count - 1), .5f);

        // What comes later doesn't move what the player reads.
        list.Refresh(Count + 1);
        Assert.Equal(-370, GetBottom(Count - 1), .5f);
        list.ScrollTo(Count, .4f);
        game.Game.Run(.5);
        AssertFull();
        Assert.Equal(-370, GetBottom(Count), .5f);

        // A shorter one fits, and the springs bring it back.
        list.Refresh(2);
        game.Game.Run(2);
        Assert.Equal([0, 1], Rows.Select(row => shown[row]));
        // TopOffset keeps 20 free below the upper edge: 400 - 20 = 380.
        Assert.Equal(380, GetTop(Rows.First()), .5f);
    }

    /// <summary>
    /// Gives 40 to 129, the same for a row each time: row 3 has 3 * 37 = 111, 111 % 90 = 21, so 61.
    /// </summary>
    private static float GetHeight(int row) => 40 + row * 37 % 90;

    /// <summary>
    /// Adds the upper edge of the row to the position of Content, which moves when the list is
    /// scrolled, so the result is relative to the list.
    /// </summary>
    private float GetTop(Scenode row) => row.Transform.LocalPosition.Y + row.Rect.Rect.End.Y + list.Node.Find("Content").Transform.LocalPosition.Y;

    private float GetBottom(int index) => GetTop(Rows.First(row => shown[row] == index)) - GetHeight(index);

    private void Fill(Scenode row, int index)
    {
        shown[row] = index;
        row.Rect.Size = new Vector2(500, GetHeight(index));
    }

    /// <summary>From 400 to -400 there is a row everywhere, each right below the one before, and no others exist.</summary>
    private void AssertFull()
    {
        var rows = Rows.ToArray();
        // Inactive nodes count too. Even rows of the least height, 40 and 10 between them, fill
        // the 800 with 16, so 25 leaves some to spare.
        Assert.InRange(list.Node.Find("Content").Children.Count, 1, 25);
        for (int i = 1; i < rows.Length; i++)
        {
            Assert.Equal(shown[rows[i - 1]] + 1, shown[rows[i]]);
            Assert.Equal(GetTop(rows[i - 1]) - rows[i - 1].Rect.Height - 10, GetTop(rows[i]), .5f);
        }

        // At either end the list may stop short of the edge only if there is no further row.
        Assert.True(shown[rows[0]] == 0 || GetTop(rows[0]) >= 390 - 20);
        Assert.True(shown[rows[^1]] >= Count - 1 || GetTop(rows[^1]) - rows[^1].Rect.Height <= -390);
    }
}
