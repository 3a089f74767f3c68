/*
 * Tries the widgets one by one under the root of the interface, with a pointer that is moved and
 * pressed frame by frame. Add makes a widget, AddPages a view of pages with its dots, and Click a
 * press and release at a world position. What a widget has done is read from its nodes, from the
 * host's opened addresses, or from Eye, which keeps the corners that were drawn. The test of
 * scaled pictures needs none of this and works on bytes.
 */
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Input;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Widgets;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Resources;
using Velmora.Spare;

namespace Velmora.Tests.AppShell;

public sealed class WidgetTests : IDisposable
{
    private readonly WindowGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>The word after "@" is clicked, wherever the line ends have put it.</summary>
    [Theory]
    [InlineData("Read <a href=https://velmora.example/rules>@these</a> rules.", "https://velmora.example/rules")]
    [InlineData("Read the <a href=https://velmora.example/rules>rules of the game and all that @belongs</a> to it.", "https://velmora.example/rules")]
    [InlineData("Win <quad name=coin size=48 width=1 /> on <a href=http://velmora.example/>our</a> or <a href=https://velmora.example/2>@their</a> page.", "https://velmora.example/2")]
    [InlineData("Read <a href=https://velmora.example/rules>these</a> and @nothing else.", "")]
    [InlineData("A letter with <a href=file:///bin/sh>@surprises</a>", "")]
    public void AClickOnALinkOpensItsPageAndNothingElse(string text, string opened)
    {
        var label = Add<Label>(new Vector2(300, 400));
        (label.Wraps, label.Text) = (true, text.Replace("@", ""));
        label.Node.Add<LinkImageText>();
        game.Game.Frame();

        string word = text[(text.IndexOf('@') + 1)..].Split(' ', '<')[0];
        var areas = new List<Area>();
        // Searched in the label's own text after the frame, where places may differ from those in
        // the test's string. The first match counts, so the word must not occur earlier.
        int start = label.Text.IndexOf(word, StringComparison.Ordinal);
        label.Layout.AddAreas(start, start + word.Length, areas);
        // The areas are counted from the label's top left corner, and Y grows upwards, hence the X
        // of the one corner and the Y of the other.
        var corner = new Vector2(label.Rect.Rect.Corner.X, label.Rect.Rect.End.Y);
        Click(label.Transform.ToWorld(new Vector3(corner + areas[0].Centre, 0)));
        Assert.Equal(opened, string.Join(' ', game.Game.Host.Window.OpenedAddresses));
    }

    /// <summary>Seconds that the sheet is held, how far it is dragged to the right, and the pages before and after; there are four.</summary>
    [Theory]
    [InlineData(.1, -70, 0, 1)]
    [InlineData(.1, -70, 3, 3)]
    [InlineData(.1, 70, 0, 0)]
    [InlineData(.1, 70, 2, 1)]
    [InlineData(.1, 40, 2, 2)]
    [InlineData(.4, -300, 0, 0)]
    [InlineData(.4, -400, 0, 1)]
    [InlineData(.4, 400, 2, 1)]
    public void AFlickOrALongDragTurnsThePage(double seconds, float way, int before, int after)
    {
        var (view, dots) = AddPages(4);
        // Without animation the page is in place before the sheet is grasped.
        view.GotoPage(before, anim: false);
        var window = game.Game.Host.Window;
        window.Pointer = new Vector2(375, 667);
        window.IsPointerDown = true;
        game.Game.Frame();
        // At 60 frames a second .1 seconds are 6 frames and .4 are 24. Each position is reckoned
        // from the start and not from the last one, so the drag ends exactly at its full way.
        int frames = (int)(seconds * 60);
        for (int i = 1; i <= frames; i++)
        {
            window.Pointer = new Vector2(375 + way * i / frames, 667);
            game.Game.Frame();
        }

        window.IsPointerDown = false;
        game.Game.Run(1);
        // A quick drag turns the page at 70 but not at 40, a slow one at 400 but not at 300. At
        // the first and last page there is nowhere further to go.
        AssertShows(view, dots, after);
    }

    [Fact]
    public void DotsLeadToTheirPagesAndFollowNewOnes()
    {
        var (view, dots) = AddPages(4);
        game.Click(dots.Node.Children[2]);
        game.Game.Run(1);
        AssertShows(view, dots, 2);

        // The fifth page belongs at 4 * 500 = 2000. Init makes the view count again, and must add
        // a dot without leaving page 2.
        new Scenode("More", view.Content).Rect.AnchoredPosition = new Vector2(2000, 0);
        view.Init();
        Assert.Equal(5, dots.Node.Children.Count);
        AssertShows(view, dots, 2);
    }

    [Theory]
    [InlineData(ConnectionType.Thread, false, 5)]
    [InlineData(ConnectionType.Thread, true, 6)]
    [InlineData(ConnectionType.Chain, false, 5)]
    [InlineData(ConnectionType.Chain, true, 6)]
    [InlineData(ConnectionType.Brick, false, 3)]
    public void ALineIsEquallyThickEverywhere(ConnectionType type, bool loops, int pieces)
    {
        const float thickness = 20;
        var line = Add<Line>(default);
        // Sits on the same node as the line, so that it is handed the line's mesh when that is
        // drawn.
        var eye = line.Node.Add<Eye>();
        (line.type, line.loop, line.thickness, line.smooth) = (type, loops, thickness, 1);
        foreach (var point in (Vector2[])[new(0, 0), new(100, 0), new(200, 0), new(300, 80), new(300, 200), new(0, 200)])
        {
            line.AddPoint(point);
        }

        Painter.DrawFrame();
        // Four corners make a piece. Six points have five stretches between them and a sixth when
        // the line loops; bricks come to half as many as the points.
        Assert.Equal(pieces, eye.Seen.Length / 4);
        for (int i = 0; i < eye.Seen.Length; i += 4)
        {
            // From one long edge to the other.
            var (a, b, edge) = (eye.Seen[i], eye.Seen[i + 1], Vector2.Normalize(eye.Seen[i + 3] - eye.Seen[i]));
            // The cross product with the unit vector along the long edge gives the distance
            // straight across, even if the ends are slanted: (5, 20) against the edge (1, 0) gives
            // |5 * 0 - 20 * 1| = 20. Corners are in world units, so the result is scaled to those
            // of the canvas.
            float width = MathF.Abs((b.X - a.X) * edge.Y - (b.Y - a.Y) * edge.X) * UiCanvas.UnitsAWorldUnit;
            Assert.Equal(thickness, width, .1f);
        }

        // Points that don't lead anywhere draw nothing.
        line.Clear();
        line.AddPoint(Vector2.One);
        line.AddPoint(Vector2.One);
        Painter.DrawFrame();
        Assert.Empty(eye.Seen);
    }

    [Fact]
    public void WhatIsFarAwayIsNotDrawn()
    {
        var far = Add<UIRenderVisible>(new Vector2(200));
        far.firstChild = new Scenode("Picture", far.Node);
        // The widget is 200 wide, so at 470 its left edge lies at 370 and at 480 at 380, just
        // inside and just outside the screen's edge at 375.
        foreach (var (place, isSeen) in ((float, bool)[])[(0, true), (470, true), (480, false), (-1000, false), (-400, true)])
        {
            far.Rect.AnchoredPosition = new Vector2(place, 0);
            game.Game.Frame();
            Assert.Equal(isSeen, far.firstChild.IsActive);
        }

        far.Rect.AnchoredPosition = new Vector2(900, 0);
        // Keeps the picture active out of sight for about five seconds: still there after 4.9,
        // gone after 5.1.
        far.ForceActive();
        game.Game.Run(4.9);
        Assert.True(far.firstChild.IsActive);
        game.Game.Run(.2);
        Assert.False(far.firstChild.IsActive);
    }

    /// <summary>A sheet of 2000 in a window of 1334: pulled by so much, it has come so far, and is there when it has been let go.</summary>
    [Theory]
    [InlineData(300, 300, 300)]
    [InlineData(900, 720, 666)]
    [InlineData(-200, -60, 0)]
    public void ASheetSpringsBackAtItsEnds(float way, float pulled, float end)
    {
        var sheet = Add<CustomScrollView>(new Vector2(500, 2000));
        // With the pivot at the top, the local Y is that of the sheet's upper edge, and 667, half
        // of 1334, puts it at the top of the window.
        sheet.Rect.Pivot = new Vector2(.5f, 1);
        sheet.Rect.LocalPosition = new Vector3(0, 667, 0);
        var window = game.Game.Host.Window;
        (window.Pointer, window.IsPointerDown) = (new Vector2(375, 300), true);
        game.Game.Frame();
        // The loop ends when the sum equals the way exactly, so each way has to be a multiple of
        // 20.
        for (float moved = 0; moved != way; moved += MathF.Sign(way) * 20)
        {
            window.Pointer += new Vector2(0, MathF.Sign(way) * 20);
            game.Game.Frame();
        }

        Assert.Equal(pulled, sheet.Rect.LocalPosition.Y - 667, 1f);
        window.IsPointerDown = false;
        game.Game.Run(.5);
        // The sheet can go 2000 - 1334 = 666 up. Pulled by 900 it follows to 720 and springs back
        // to 666; pulled down by 200 it gives way by 60 and returns to 0.
        Assert.Equal(end, sheet.Rect.LocalPosition.Y - 667, 1f);
    }

    /// <summary>An overlay shows and answers everywhere but in the hole, also when that has moved.</summary>
    [Fact]
    public void AHoleLetsThePointerThrough()
    {
        var clicks = new List<string>();
        EventTriggerListener.Get(Add<Image>(new Vector2(700)).Node).OnClick.Add(_ => clicks.Add("behind"));
        var hole = Add<Hole>(new Vector2(100));
        // As a child of the hole the veil moves with it, and is large enough to cover the screen
        // all the same.
        var veil = new Scenode("Veil", hole.Node).Add<HoleImage>();
        veil.Rect.Size = new Vector2(5000);
        EventTriggerListener.Get(veil.Node).OnClick.Add(_ => clicks.Add("veil"));
        foreach (float place in (float[])[0, 200])
        {
            hole.Rect.AnchoredPosition = new Vector2(place, 0);
            game.Game.Frame();
            Click(hole.Transform.Position);
            game.Game.Run(1);
            // One world unit to the left is further than the hole's half width of 50, so this
            // click meets the veil.
            Click(hole.Transform.Position + new Vector3(-1, 0, 0));
            game.Game.Run(1);
        }

        Assert.Equal(["behind", "veil", "behind", "veil"], clicks);
    }

    [Theory]
    [InlineData(4, 8)]
    [InlineData(8, 4)]
    [InlineData(1, 3)]
    [InlineData(5, 1)]
    public void ScaledPicturesKeepTheirCorners(int size, int newSize)
    {
        // The cast keeps the low eight bits, so the values wrap, and neighbouring pixels differ.
        byte[] pixels = [.. Enumerable.Range(0, size * size * 4).Select(i => (byte)(i * 7))];
        var picture = new Page(size, size, pixels);
        foreach (var scaled in (Page[])[TextureScale.Point(picture, newSize, newSize), TextureScale.Bilinear(picture, newSize, newSize)])
        {
            Assert.Equal((newSize, newSize, newSize * newSize * 4), (scaled.Width, scaled.Height, scaled.Pixels.Length));
            // The first four bytes are the pixel in one corner. Both ways of scaling must keep it
            // unblended, also when 8 by 8 shrinks to 4 by 4 or a single pixel grows to nine.
            Assert.Equal(pixels[..4], scaled.Pixels[..4]);
        }
    }

    private static T Add<T>(Vector2 size)
        where T : StageletBehaviour, new()
    {
        var widget = new Scenode("Widget", UiRoot.Instance.mRoot).Add<T>();
        widget.Rect.Size = size;
        return widget;
    }

    /// <summary>
    /// Pages lie 500 apart and the sheet moves the other way, so page 2 stands at -1000. The list
    /// of dots with the selected picture must hold this page and no other.
    /// </summary>
    private static void AssertShows(PageScrollView view, PageIndicator dots, int page)
    {
        Assert.Equal(page, view.currentPage);
        Assert.Equal(-500f * page, view.Content!.Rect.AnchoredPosition.X, 1f);
        Assert.Equal([page], Enumerable.Range(0, dots.Node.Children.Count).Where(i => dots.Node.Children[i].Get<Image>().Sprite == dots.selectedState));
    }

    private (PageScrollView View, PageIndicator Dots) AddPages(int count)
    {
        var dots = Add<PageIndicator>(new Vector2(300, 60));
        // Below the view, which reaches down to -250, so that a click on a dot does not land on a
        // page.
        dots.Rect.AnchoredPosition = new Vector2(0, -300);
        dots.defaultState = ResourcesManager.Instance.LoadResource<Sprite>("ResCommon/Export/UI/page-dot-off");
        dots.selectedState = ResourcesManager.Instance.LoadResource<Sprite>("ResCommon/Export/UI/page-dot-on");
        var view = Add<PageScrollView>(new Vector2(500));
        view.Content = new Scenode("Sheet", view.Node);
        for (int i = 0; i < count; i++)
        {
            new Scenode("Page", view.Content).Rect.AnchoredPosition = new Vector2(i * 500, 0);
        }

        view.pageIndicator = dots;
        // Pages, pictures and the link to the dots are all set before this first frame.
        game.Game.Frame();
        return (view, dots);
    }

    private void Click(Vector3 world)
    {
        var window = game.Game.Host.Window;
        window.Pointer = UiView.ToScreen(world);
        // Press and release each get a frame of their own, as the game would see no change if both
        // fell between two frames.
        window.IsPointerDown = true;
        game.Game.Frame();
        window.IsPointerDown = false;
        game.Game.Frame();
    }

    /// <summary>Keeps what the graphic beside it has drawn last.</summary>
    public sealed class Eye : StageletBehaviour, IUiElement, IMeshEffect
    {
        public Vector2[] Seen { get; private set; } = [];

        public void ModifyMesh(Span<Vertex> vertices)
        {
            // Copied, because a span can't be kept in a field beyond the call. An empty mesh
            // leaves an empty array, which shows that nothing was drawn.
            Seen = new Vector2[vertices.Length];
            for (int i = 0; i < vertices.Length; i++)
            {
                Seen[i] = vertices[i].Position;
            }
        }
    }
}
