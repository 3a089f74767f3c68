/*
 * Drives widgets on a canvas through simulated mouse and key input and asserts what comes of it:
 * clicks, offsets, text, focus, pointer shape. xUnit makes a new instance for each case, so the
 * constructor sets up a game, the default font and an empty canvas afresh, and Dispose ends the
 * game. A test builds its nodes, then acts through Click, Drag, Type and Press, which change the
 * window's state and run the frames in which the widgets notice it. Where a test reads a result
 * without running a frame first, that immediacy is part of what it checks.
 */
using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Input;
using Ostrel.Scenes;
using Ostrel.Text;
using Ostrel.UI;
using Ostrel.Windowless;

namespace Ostrel.Tests.UI;

/// <summary>What a player does with the mouse and the keys, on a canvas without a window.</summary>
public sealed class UiTests : IDisposable
{
    private readonly WindowlessGame _game = new();
    private readonly Scenode _canvas;

    public UiTests()
    {
        // Labels are measured with real glyphs, so the default font has to be there before a test
        // makes one. The game exists by now, since field initialisers run before this body.
        string font = Path.Combine(AppContext.BaseDirectory, "Fonts", "OpenSans-ExtraBold.ttf");
        FontBook.Add(FontBook.Default, new FontStack(new FontFace("Open Sans", File.ReadAllBytes(font))));
        _canvas = new Scenode("Canvas");
        _canvas.Add<UiCanvas>();
    }

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(750, 1334, 750, 1334)]
    [InlineData(375, 667, 750, 1334)]
    [InlineData(750, 1600, 750, 1600)]
    [InlineData(750, 1050, 750, 1050)]
    [InlineData(900, 900, 1334, 1334)]
    [InlineData(1600, 900, 1955.6f, 1100)]
    public void TheCanvasFitsTheWindow(int width, int height, float canvasWidth, float canvasHeight)
    {
        (_game.Host.Window.Width, _game.Host.Window.Height) = (width, height);
        _game.Frame();
        // The canvas keeps the proportions of the window: 1600 by 900 is scaled by 1100/900, which
        // gives 1955.6 by 1100, while 750 by 1050 stays as it is.
        Assert.Equal(canvasWidth, _canvas.Rect.Width, .1f);
        Assert.Equal(canvasHeight, _canvas.Rect.Height, .1f);
    }

    [Fact]
    public void AButtonActsWhenItIsReleasedOnIt()
    {
        int clicks = 0;
        var button = AddButton("Play", new Vector2(0, -400), new Vector2(400, 124));
        // Added before the counting handler, so the count below also shows that one failing
        // handler doesn't keep the next from being called.
        button.Clicked.Add(static () => throw new InvalidOperationException("Somebody else's mistake."));
        button.Clicked.Add(() => clicks++);

        // Off the centre but inside: the button reaches from -200 to 200 in x and from -462 to
        // -338 in y.
        Click(new Vector2(150, -430));
        Assert.Equal(1, clicks);

        // Released beside it, pressed beside it, switched off, or covered: nothing.
        Drag(new Vector2(0, -400), new Vector2(0, 300));
        Drag(new Vector2(0, 300), new Vector2(0, -400));
        button.IsInteractable = false;
        Click(new Vector2(0, -400));
        button.IsInteractable = true;
        // Added after the button, the image lies in front of it and takes the touch though it has
        // no answer of its own. Only when it is no target does the click reach the button again.
        var cover = AddImage("Cover", Vector2.Zero, new Vector2(750, 1334));
        Click(new Vector2(0, -400));
        Assert.Equal(1, clicks);

        cover.IsTarget = false;
        Click(new Vector2(0, -400));
        Assert.Equal(2, clicks);
    }

    [Fact]
    public void WhatIsShrunkToNothingLetsTouchesThrough()
    {
        int clicks = 0;
        AddButton("Play", new Vector2(0, -400), new Vector2(400, 124)).Clicked.Add(() => clicks++);
        // The click at y -400 is far outside the picture even at full size, which ends at 50. But
        // a scale of zero has no inverse, so mapping the pointer back into the picture gives no
        // usable place, and that must not count as a hit.
        AddImage("Picture", Vector2.Zero, new Vector2(100)).Transform.LocalScale = Vector3.Zero;
        Click(new Vector2(0, -400));
        Assert.Equal(1, clicks);
    }

    [Theory]
    [InlineData(PointerShape.Text, "moved away")]
    [InlineData(PointerShape.Text, "destroyed")]
    [InlineData(PointerShape.Text, "left the window")]
    [InlineData(PointerShape.Hand, "moved away")]
    [InlineData(PointerShape.Hand, "hidden")]
    [InlineData(PointerShape.Hand, "locked")]
    public void ThePointerGetsItsShapeBack(PointerShape shape, string fate)
    {
        var node = AddImage("Thing", Vector2.Zero, new Vector2(400, 124)).Node;
        // The expected shape chooses the widget: a hand needs a button, a text cursor an input
        // field. The "locked" case uses the button without a null check, so it may only be paired
        // with the hand.
        var button = shape == PointerShape.Hand ? node.Add<Button>() : null;
        _ = button == null ? node.Add<InputField>() : null;
        var window = _game.Host.Window;
        // The thing lies in the middle of the canvas, so the pointer goes to the middle of the
        // window. Zero, where "moved away" sends it, is a corner and well outside the thing.
        window.Pointer = new Vector2(window.Width, window.Height) / 2;
        _game.Frame();
        window.IsPointerDown = true;
        _game.Run(.1);
        window.IsPointerDown = false;
        Assert.Equal(shape, window.PointerShape);
        Action act = fate switch
        {
            "moved away" => () => window.Pointer = Vector2.Zero,
            "left the window" => () => window.HasPointer = false,
            "destroyed" => node.Destroy,
            "hidden" => () => node.SetActive(false),
            _ => () => button!.IsInteractable = false,
        };
        // Except when it is moved away, the pointer stays where it was, so the shape has to change
        // back without any movement of the mouse.
        act();
        _game.Run(.1);
        Assert.Equal(PointerShape.Arrow, window.PointerShape);
    }

    [Fact]
    public void NothingAnswersInALockedGroupNorBehindIt()
    {
        int clicks = 0;
        AddButton("Behind", Vector2.Zero, new Vector2(750, 1334)).Clicked.Add(() => clicks++);
        var window = AddImage("Window", Vector2.Zero, new Vector2(700, 900)).Node;
        AddButton("Close", new Vector2(0, 300), new Vector2(200, 124), window).Clicked.Add(() => clicks++);
        var slider = AddImage("Volume", new Vector2(0, -300), new Vector2(400, 60), window).Node.Add<Slider>();
        var group = window.Add<UiGroup>();
        // Closed comes first because clicks and slider value carry over: nothing may have changed
        // after the first pass, and after the second there is exactly one click. A touch that fell
        // through to the button behind, which fills the canvas, would raise the count in either
        // pass.
        foreach (bool isOpen in new[] { false, true })
        {
            group.IsInteractable = isOpen;
            Click(new Vector2(0, 300));
            // The slider is 400 wide and starts at -200, so letting go at 100 leaves it at
            // 300/400, or .75.
            Drag(new Vector2(-100, -300), new Vector2(100, -300));
            Assert.Equal((isOpen ? 1 : 0, isOpen ? .75f : 0), (clicks, slider.Value));
        }
    }

    [Fact]
    public void AFailingAnswerDoesNotKeepAButtonPressed()
    {
        var button = AddButton("Play", Vector2.Zero, new Vector2(400, 124));
        button.Node.Add<Clumsy>();
        // The drag ends at 100, still on the button, whose half width is 200. Clumsy then throws
        // in OnDragEnd, and the button has to be released all the same, with the error reported
        // once under the path of the node.
        Drag(Vector2.Zero, new Vector2(100, 0));
        Assert.False(button.IsPressed);
        Assert.Contains("Canvas/Play (Clumsy)", Assert.Single(_game.Host.Errors));
    }

    [Fact]
    public void AButtonThatGoesLeavesItsOtherMovementsUnfinished()
    {
        bool hasArrived = false;
        var button = AddButton("Coin", Vector2.Zero, new Vector2(100));
        button.Rect.SlideTo(new Vector2(300, 0), 1).Then(() => hasArrived = true);
        // Lets the slide of one second begin before its node goes. The two seconds afterwards
        // would be enough for it to arrive.
        _game.Frame();
        button.Node.Destroy();
        _game.Run(2);
        Assert.False(hasArrived);
    }

    [Fact]
    public void ATextThatIsSetWhileHiddenHasItsRoomWhenItShows()
    {
        var label = new Scenode("Text", _canvas).Add<Label>();
        label.GrowsWithText = true;
        label.Text = "short";
        float width = label.Rect.Width;
        label.Node.SetActive(false);
        label.Text = "rather a long text";
        // No frame runs between showing the label and reading its width, so the text set while it
        // was hidden has to be measured by the time this returns.
        label.Node.SetActive(true);
        Assert.InRange(label.Rect.Width, width * 2, 1000);
    }

    [Fact]
    public void AGrowingTextShrinksWhereItsRoomEnds()
    {
        var label = new Scenode("Text", _canvas).Add<Label>();
        (label.GrowsWithText, label.TextSize, label.SmallestSize, label.LargestWidth, label.Text) = (true, 40, 10, 200, "Play");
        float width = label.Rect.Width;
        Assert.Equal(40, label.Layout.Size);

        // At size 40 this text would need more than the 200 allowed, so the label first grows up
        // to that width and then takes a smaller size, though none below 10.
        label.Text = "Play all levels";
        Assert.InRange(label.Rect.Width, width + 1, 200);
        Assert.InRange(label.Layout.Size, 10, 39);
        Assert.Equal(0, label.Layout.Lines[0].Left, .5f);
    }

    /// <summary>Each size of the window needs glyphs of its own; those of before make room.</summary>
    [Fact]
    public void TextsFillNoMorePagesWhileTheWindowIsDragged()
    {
        new Scenode("Camera").Add<Camera>().FitsCanvas = true;
        var label = new Scenode("Text", _canvas).Add<Label>();
        (label.TextSize, label.Outline, label.Text) = (100, Colour.Black, "Twelve big words");
        var pages = new HashSet<Page?>();
        // A hundred widths, from 300 to 795, each really drawn. The key asked for below changes
        // with the width as well, so a single page at the end means that glyphs no longer needed
        // have given up their room.
        for (int width = 300; width < 800; width += 5)
        {
            _game.Host.Window.Width = width;
            _game.Frame();
            Painter.DrawFrame();
            var face = FontBook.TryGet(FontBook.Default)!.First;
            pages.Add(GlyphAtlas.Main.Get(new GlyphKey(face, face.GlyphOf('T'), width / 10f, 0, 0, out _)).Page);
        }

        Assert.Single(pages);
    }

    [Fact]
    public void SmallButtonsReactOnAFingersWidth()
    {
        int clicks = 0;
        AddButton("Badge", Vector2.Zero, new Vector2(20, 20)).Clicked.Add(() => clicks++);
        // The button itself ends at 10 on each side, yet 34 still counts and 38 doesn't. The reach
        // is a square and not a circle: this corner is about 48 from the middle, farther than the
        // click that misses.
        Click(new Vector2(34, -34));
        Click(new Vector2(38, 0));
        Assert.Equal(1, clicks);
    }

    [Fact]
    public void AListTakesTheDragFromItsButtonsAndStopsAtItsEnds()
    {
        var view = new Scenode("View", _canvas);
        view.Rect.Size = new Vector2(600, 400);
        var sheet = new Scenode("Sheet", view);
        sheet.Rect.Size = new Vector2(600, 1000);
        view.Add<Image>();
        var row = AddButton("Row", new Vector2(0, 0), new Vector2(600, 1000), sheet);
        int clicks = 0;
        row.Clicked.Add(() => clicks++);
        var list = view.Add<ScrollView>();
        list.Content = sheet;
        _game.Frame();

        // The row under the pointer is pressed first, but the movement makes it the list's drag,
        // so the row gets no click. The offset may fall somewhat short of the 200 dragged.
        Drag(new Vector2(0, -100), new Vector2(0, 100));
        Assert.True(list.Offset.Y > 150, $"{list.Offset}");
        Assert.Equal(0, clicks);
        // Six drags of 300 are far more than the 600 by which the sheet of 1000 exceeds the view
        // of 400. The two seconds after them let the list come to rest at its end.
        for (int i = 0; i < 6; i++)
        {
            Drag(new Vector2(0, -150), new Vector2(0, 150));
        }

        _game.Run(2);
        Assert.Equal(600, list.Offset.Y, 1f);
        Click(Vector2.Zero);
        // At offset 600 the sheet reaches from y -200 to 800, so the row does lie under this
        // point. The view ends at 200, however, and what is outside it must not answer.
        Click(new Vector2(0, 250));
        Assert.Equal(1, clicks);
    }

    /// <summary>Each flick begins on another row, at the same place and soon after the last one.</summary>
    [Fact]
    public void AListFollowsQuickFlicksAndStopsUnderTheFinger()
    {
        var view = new Scenode("View", _canvas);
        view.Rect.Size = new Vector2(600, 400);
        var sheet = new Scenode("Sheet", view);
        sheet.Rect.Size = new Vector2(600, 10000);
        int clicks = 0;
        for (int row = 0; row < 100; row++)
        {
            // The rows stand 100 apart and are 96 high, from 4950 down to -4950, so they fill the
            // sheet of 10000 with gaps of 4 between them.
            AddButton($"Row {row}", new Vector2(0, 4950 - row * 100), new Vector2(600, 96), sheet).Clicked.Add(() => clicks++);
        }

        var list = view.Add<ScrollView>();
        list.Content = sheet;
        _game.Frame();
        // Drag lets only .2 s pass after the release, so the next flick may meet a list that is
        // still coasting. It has to follow the new direction at once, also where that turns round.
        foreach (int way in (int[])[150, 150, -100, 150])
        {
            float before = list.Offset.Y;
            Drag(Vector2.Zero, new Vector2(0, way));
            Assert.Equal(MathF.Sign(way), MathF.Sign(list.Offset.Y - before));
        }

        // Pressed without moving, while the last flick may still carry the list. The touch has to
        // stop it, the offset has to stay through holding and release, and the row underneath must
        // not take it for a click. The next click, on a list at rest, counts.
        _game.Host.Window.IsPointerDown = true;
        _game.Frame();
        float stopped = list.Offset.Y;
        _game.Run(.2);
        _game.Host.Window.IsPointerDown = false;
        _game.Run(.2);
        Assert.Equal((stopped, 0), (list.Offset.Y, clicks));
        Click(Vector2.Zero);
        Assert.Equal((stopped, 1), (list.Offset.Y, clicks));

        // Springing back from beyond its end it moves, too.
        list.Offset = Vector2.Zero;
        // From offset 0 this pulls the sheet beyond its beginning. The click right after it falls
        // into the way back and doesn't count; half a second later the list is at 0 again and the
        // same click does.
        Drag(new Vector2(0, 150), new Vector2(0, -150));
        // At offset 0 the second row covers y 2 to 98. Zero would hit the gap between two rows, so
        // the click goes to 30.
        Click(new Vector2(0, 30));
        Assert.Equal(1, clicks);
        _game.Run(.5);
        Click(new Vector2(0, 30));
        Assert.Equal((0, 2), (list.Offset.Y, clicks));
    }

    /// <summary>A window may open at any moment of a frame, and the same frame shows it.</summary>
    [Fact]
    public void WhatHasJustComeIsInOrderWhenItIsFirstSeen()
    {
        Scenode[] parts = [];
        Tweens.Start(_canvas, "time", .1f, static _ => { }).Then(() =>
        {
            var row = new Scenode("Row", _canvas).Add<Row>();
            parts = [new Scenode("A", row.Node), new Scenode("B", row.Node)];
        });
        // Ends with the very frame in which the tween finished and made the row. No further frame
        // follows, so B standing one width beside A shows that the row was laid out in that same
        // frame.
        while (parts.Length == 0)
        {
            _game.Frame();
        }

        Assert.Equal(parts[0].Rect.Width, parts[1].Transform.Position.X - parts[0].Transform.Position.X, 1e-3f);
    }

    [Fact]
    public void AFieldTakesWhatIsTyped()
    {
        var node = new Scenode("Field", _canvas);
        node.Rect.Size = new Vector2(400, 60);
        var label = new Scenode("Text", node).Add<Label>();
        label.Rect.Size = new Vector2(380, 60);
        label.Align = HorizontalAlignment.Left;
        var field = node.Add<InputField>();
        field.TextLabel = label;
        field.Limit = 12;
        _game.Frame();
        var window = _game.Host.Window;

        Type("nobody listens");
        Assert.Equal("", field.Text);

        Click(Vector2.Zero);
        Type("Hi <b>🐶");
        Assert.Equal("Hi <b>🐶", field.Text);
        Press(Key.Backspace);
        Assert.Equal("Hi <b>", field.Text);
        Press(Key.Home);
        Press(Key.Right);
        Type("o");
        Assert.Equal("Hoi <b>", field.Text);

        // Control is held over all four presses: the seven characters are selected, cut and pasted
        // twice. The second paste is cut off at the limit of 12, after five characters.
        window.Held.Add(Key.Control);
        Press(Key.A);
        Press(Key.X);
        Press(Key.V);
        Press(Key.V);
        window.Held.Clear();
        Assert.Equal("Hoi <b>Hoi <", field.Text);
        Assert.Equal("Hoi <b>", window.Clipboard);

        // What shows as one character goes in as a whole or not at all.
        Press(Key.Backspace);
        // Eleven characters are in the field. The dog and the accented e take two UTF-16 units
        // each, which would make 13, so neither goes in, not even in part.
        Type("🐶");
        Type("e\u0301");
        Assert.Equal("Hoi <b>Hoi ", field.Text);

        // In a slow frame.
        string submitted = "";
        field.Submitted.Add(text => submitted = text);
        // Typing, Enter and Backspace wait for the one frame that Press runs, and their order has
        // to hold: the submitted text still has the exclamation mark, the field afterwards
        // doesn't.
        window.Type("!");
        window.Press(Key.Enter);
        Press(Key.Backspace);
        Assert.Equal("Hoi <b>Hoi !", submitted);
        Assert.Equal("Hoi <b>Hoi ", field.Text);
        for (int i = 0; i < 4; i++)
        {
            window.Press(Key.Backspace);
        }

        field.IsMultiline = true;
        window.Type("ok");
        window.Press(Key.Enter);
        window.Held.Add(Key.Control);
        // Control is let go before the frame runs, so the press has to keep what was held when it
        // was made. Four deletions leave 7 characters, "ok" and the line break make 10, and the
        // paste has room for two more.
        window.Press(Key.V);
        window.Held.Clear();
        _game.Frame();
        Assert.Equal("Hoi <b>ok\nHo", field.Text);
        // Beside the field, which ends at y 30, so it loses the focus and the next letter goes
        // nowhere.
        Click(new Vector2(0, 300));
        Type("x");
        Assert.Equal("Hoi <b>ok\nHo", field.Text);
        Assert.Empty(_game.Host.Errors);
    }

    [Fact]
    public void AFieldFollowsTheDirectionOfItsText()
    {
        var node = new Scenode("Field", _canvas);
        node.Rect.Size = new Vector2(400, 60);
        var label = new Scenode("Text", node).Add<Label>();
        label.Rect.Size = new Vector2(380, 60);
        (label.Align, label.Wraps) = (HorizontalAlignment.Left, true);
        var field = node.Add<InputField>();
        field.TextLabel = label;
        _game.Frame();

        // The text stands at the right, and so does its beginning.
        Click(Vector2.Zero);
        Type("אבג");
        // The caret stands behind the last letter, which is the left end of Hebrew text. Right
        // therefore goes back towards the beginning, and the hyphen lands before the third letter.
        Press(Key.Right);
        Type("-");
        Assert.Equal("אב-ג", field.Text);
        // The label ends at 190, so this is its right edge, before the first letter. The click at
        // -100 is to the left of the short text and puts the caret behind the last one.
        Click(new Vector2(189, 0));
        Type("1");
        Click(new Vector2(-100, 0));
        Type("2");
        Assert.Equal("1אב-ג2", field.Text);

        Press(Key.Home);
        _game.Host.Window.Held.Add(Key.Shift);
        // From the beginning, Left moves forward through the text, so two steps with Shift select
        // the digit and the first letter.
        Press(Key.Left);
        Press(Key.Left);
        _game.Host.Window.Held.Clear();
        Press(Key.Delete);
        Assert.Equal("ב-ג2", field.Text);
    }

    /// <summary>The text has less room than the frame around it, which the player takes for the field.</summary>
    [Fact]
    public void AFieldTakesClicksOnAllOfItsFrame()
    {
        var frame = AddImage("Frame", Vector2.Zero, new Vector2(500, 200)).Node;
        var node = new Scenode("Field", frame);
        node.Add<ClipArea>();
        var field = node.Add<InputField>();
        (field.Rect.Size, field.Frame) = (new Vector2(400, 60), frame);
        _game.Frame();

        // The frame ends at 250 and 100, the field and its clip area at 200 and 30, so both places
        // that count lie outside the field itself. Hits and misses alternate, so each click has to
        // change the focus.
        foreach (var (place, isInside) in ((Vector2, bool)[])[(new(0, -90), true), (new(0, -110), false), (new(-240, 90), true), (new(260, 0), false)])
        {
            Click(place);
            Assert.Equal(isInside, field.IsFocused);
        }
    }

    [Fact]
    public void ATextIsSetAgainWhenTheFontOfItsLettersIsThere()
    {
        var more = new TaskCompletionSource<IReadOnlyList<FontFace>>();
        var face = FontBook.TryGet(FontBook.Default)!.First;
        FontBook.Add("slow", new FontStack(more.Task, face));
        var labels = new[] { "Shown", "Hidden" }.Select(name => new Scenode(name, _canvas).Add<Label>()).ToList();
        labels.ForEach(label => (label.Font, label.GrowsWithText, label.Text) = ("slow", true, "\u4E00"));
        _game.Frame();
        // Hidden before the font arrives, this label can't be set again on the spot. It has to
        // catch up when it is shown, and the check after that runs no frame.
        labels[1].Node.SetActive(false);
        float before = labels[0].Rect.Width;

        // Completing the task delivers the awaited face. The short run gives the visible label
        // frames in which to take it up.
        more.SetResult([new FontFace("one", Text.TestFonts.With("cmap", Text.TestFonts.Words(0, 1, 0, 3, 0, 12, 6, 0, 0, 0x4E00, 1, face.GlyphOf('W'))))]);
        _game.Run(.1);
        labels[1].Node.SetActive(true);
        Assert.All(labels, label => Assert.True(label.Rect.Width > before + 5));
        Assert.Empty(_game.Host.Errors);
    }

    /// <summary>
    /// The place counts from the middle of the parent, which is the canvas if none is given. A node
    /// added later lies in front of its earlier siblings, so the order of calls decides what covers
    /// what.
    /// </summary>
    private Image AddImage(string name, Vector2 at, Vector2 size, Scenode? parent = null)
    {
        var node = new Scenode(name, parent ?? _canvas);
        node.Rect.AnchoredPosition = at;
        node.Rect.Size = size;
        return node.Add<Image>();
    }

    private Button AddButton(string name, Vector2 at, Vector2 size, Scenode? parent = null) =>
        AddImage(name, at, size, parent).Node.Add<Button>();

    /// <summary>
    /// A drag that goes nowhere, so a click takes the same frames and the same .2 s after the
    /// release.
    /// </summary>
    private void Click(Vector2 at) => Drag(at, at);

    /// <summary>Canvas units from the middle; the window is as large as the canvas.</summary>
    private void Drag(Vector2 from, Vector2 to)
    {
        var window = _game.Host.Window;
        var middle = new Vector2(window.Width, window.Height) / 2;
        // One frame with the pointer in place before it is pressed, and one pressed before it
        // moves, so that hovering, pressing and dragging are met one after the other.
        window.Pointer = middle + from;
        _game.Frame();
        window.IsPointerDown = true;
        _game.Frame();
        // Five steps, each with a frame, so that widgets see a movement and not a jump: 200 units
        // become five times 40.
        for (int i = 1; i <= 5; i++)
        {
            window.Pointer = middle + Vector2.Lerp(from, to, i / 5f);
            _game.Frame();
        }

        window.IsPointerDown = false;
        _game.Run(.2);
    }

    private void Type(string text)
    {
        _game.Host.Window.Type(text);
        _game.Frame();
    }

    private void Press(Key key)
    {
        _game.Host.Window.Press(key);
        _game.Frame();
    }

    private sealed class Clumsy : StageletBehaviour, IDragHandler
    {
        public void OnDragStart(PointerInfo pointer)
        {
        }

        public void OnDrag(PointerInfo pointer)
        {
        }

        /// <summary>
        /// Only the end fails, so the press and the movement before it go as usual.
        /// </summary>
        public void OnDragEnd(PointerInfo pointer) => throw new InvalidOperationException();
    }
}
