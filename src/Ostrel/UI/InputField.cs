/*
 * Turns key strokes and pointer gestures into edits of a TextEditor and mirrors the result in a
 * label, drawing only background, selection and caret itself. One slot shared by the fields names
 * the one that is written into; Focus fills it and Leave empties it. While focused, EveryFrame
 * hands the window's strokes to the editor, and Apply carries the text to the label, the
 * placeholder and the Changed listeners. Caret and selection come from the label's layout, so
 * without a living label strokes are ignored and neither is drawn.
 */
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Input;
using Ostrel.Scenes;
using Ostrel.Timing;

namespace Ostrel.UI;

/// <summary>A field that the player writes into. The text itself is shown by a label inside it.</summary>
public sealed class InputField : Graphic, IEveryFrame, IPressHandler, IDragHandler, IHoverHandler
{
    private const float BlinkTime = .5f;

    private static readonly PerGame<InputField?> FocusedSlot = new();

    private readonly List<Area> _selectedAreas = [];
    private readonly TextEditor _editor = new();
    private double _blinkStart;
    private bool _showsCaret;

    public InputField() => Colour = Colour.Clear;

    /// <summary>The field that gets what is typed, if any.</summary>
    public static InputField? Focused => FocusedSlot.Value.Alive();

    /// <summary>What has been written.</summary>
    public string Text
    {
        get => _editor.Text;
        set => Apply(_editor.Set(value));
    }

    /// <summary>Shows the text.</summary>
    public Label? TextLabel { get; set; }

    /// <summary>Shown while nothing has been written.</summary>
    public Scenode? Placeholder { get; set; }

    /// <summary>What the player takes for the field when that is larger than the room for the text. A click anywhere on it writes.</summary>
    public Scenode? Frame { get; set; }

    /// <summary>The most UTF-16 units; 0 for no limit.</summary>
    public int Limit
    {
        get => _editor.Limit;
        set => _editor.Limit = value;
    }

    public bool IsMultiline
    {
        get => _editor.IsMultiline;
        set => _editor.IsMultiline = value;
    }

    /// <summary>Whether characters beyond the first 65,536 can be written, too, which are mostly emoji.</summary>
    public bool TakesEmoji
    {
        get => _editor.TakesEmoji;
        set => _editor.TakesEmoji = value;
    }

    public Colour CaretColour { get; set; } = Colour.Parse("#8A3A0C");

    public Colour SelectionColour { get; set; } = Colour.Parse("#FFC65C99");

    /// <summary>Called with the new text, also when code sets it.</summary>
    public Listeners<string> Changed { get; } = new();

    /// <summary>Called when the player is done: by Enter in a field of one line.</summary>
    public Listeners<string> Submitted { get; } = new();

    private protected override Area Reach
    {
        get
        {
            if (!Frame.IsAlive())
            {
                return base.Reach;
            }

            // Two opposite corners go through world space into this field's own, so the frame may
            // have another place or scale; it mustn't be turned against the field.
            var frame = Frame.Rect.Rect;
            Vector3 corner = ToHere(frame.Corner), end = ToHere(frame.End);
            return new Area(new Vector2(corner.X, corner.Y), new Vector2(end.X - corner.X, end.Y - corner.Y));

            Vector3 ToHere(Vector2 place) => Transform.ToLocal(Frame.Transform.ToWorld(new Vector3(place, 0)));
        }
    }

    public bool IsFocused => ReferenceEquals(Focused, this);

    public void Focus()
    {
        // The other field has to leave before the slot is overwritten: Leave does nothing for a
        // field that isn't focused, so the old one would keep its selection and wouldn't be
        // redrawn.
        if (!IsFocused && Focused.Alive() is { } other)
        {
            other.Leave();
        }

        FocusedSlot.Value = this;
        ShowCaret();
    }

    public void Leave()
    {
        if (IsFocused)
        {
            FocusedSlot.Value = null;
            _editor.Select(_editor.Caret, _editor.Caret);
            Refresh();
        }
    }

    public void OnPress(PointerInfo pointer)
    {
        Focus();
        int index = IndexAt(pointer);
        // A plain press puts both ends at the clicked index; with Shift the anchor stays. With the
        // anchor at 2 and a click at 7, Shift selects 2 to 7. OnDrag then moves only the caret's
        // end.
        _editor.Select(RunningGame.Current.Host.Window.IsDown(Key.Shift) ? _editor.Anchor : index, index);
        ShowCaret();
    }

    public void OnRelease(PointerInfo pointer)
    {
    }

    public void OnDragStart(PointerInfo pointer)
    {
    }

    public void OnDrag(PointerInfo pointer)
    {
        _editor.Select(_editor.Anchor, IndexAt(pointer));
        ShowCaret();
    }

    public void OnDragEnd(PointerInfo pointer)
    {
    }

    public void OnEnter() => RunningGame.Current.Host.Window.SetPointerShape(PointerShape.Text);

    public void OnLeave()
    {
    }

    public void EveryFrame()
    {
        if (!IsFocused)
        {
            return;
        }

        if (Pointer.WentDown && !IsHit(new Vector2(UiView.ToWorld(Pointer.Position).X, UiView.ToWorld(Pointer.Position).Y)))
        {
            Leave();
            return;
        }

        (string text, int caret, int anchor) = (Text, _editor.Caret, _editor.Anchor);
        TakeStrokes(RunningGame.Current.Host.Window);
        // Listeners of Changed or Submitted run inside TakeStrokes and may have ended the writing;
        // ShowCaret would then move the label of a field that is no longer written into.
        if (!IsFocused)
        {
            return;
        }

        if (text != Text || caret != _editor.Caret || anchor != _editor.Anchor)
        {
            ShowCaret();
        }

        // A blink takes 1 second in all: .3 seconds after the last movement gives .3, below .5, so
        // the caret shows; 1.7 leaves .7 and hides it. Only a flip asks for a redraw.
        bool showsCaret = (Clock.UnscaledNow - _blinkStart) % (2 * BlinkTime) < BlinkTime;
        if (showsCaret != _showsCaret)
        {
            _showsCaret = showsCaret;
            Refresh();
        }
    }

    protected override void OnCreate() => Apply(false);

    protected override void OnDisable() => Leave();

    protected override void Build(QuadList quads, float opacity)
    {
        if (Colour.A > 0)
        {
            quads.AddPlain(Rect.Rect, Ink.Mix(Colour, opacity));
        }

        if (!TextLabel.IsAlive() || !IsFocused)
        {
            return;
        }

        _selectedAreas.Clear();
        TextLabel.Layout.AddAreas(_editor.Start, _editor.End, _selectedAreas);
        foreach (var area in _selectedAreas)
        {
            quads.AddPlain(FromLabel(area), Ink.Mix(SelectionColour, opacity));
        }

        if (_showsCaret)
        {
            var caret = FromLabel(TextLabel.Layout.CaretAt(_editor.Caret));
            quads.AddPlain(new Area(caret.Corner - new Vector2(1.5f, 0), caret.Size with { X = 3 }), Ink.Mix(CaretColour, opacity));
        }
    }

    /// <summary>In a slow frame there are many. Whoever hears of one may end the writing.</summary>
    private void TakeStrokes(IWindow window)
    {
        foreach (var stroke in window.Strokes)
        {
            // Asked anew for each stroke, because the listeners called below can move the focus or
            // destroy the label; the rest of the frame's strokes are then dropped.
            if (!IsFocused || !TextLabel.IsAlive())
            {
                return;
            }

            if (_editor.Handle(stroke, window, TextLabel.Layout))
            {
                Apply(true);
            }

            if (!IsMultiline && stroke.Key == Key.Enter)
            {
                Submitted.Call(Text);
            }
        }
    }

    private void Apply(bool hasChanged)
    {
        if (TextLabel.IsAlive())
        {
            // Labels carry out tags unless told otherwise, so typed text that looks like a tag
            // would not appear as written.
            TextLabel.HasTags = false;
            TextLabel.Text = _editor.Text;
        }

        if (Placeholder.IsAlive())
        {
            Placeholder.SetActive(_editor.Text.Length == 0);
        }

        if (hasChanged)
        {
            Changed.Call(_editor.Text);
        }
    }

    /// <summary>Moves a text that is longer than its field so that the caret is seen.</summary>
    private void ShowCaret()
    {
        _blinkStart = Clock.UnscaledNow;
        _showsCaret = true;
        Refresh();
        if (!TextLabel.IsAlive())
        {
            return;
        }

        var label = TextLabel.Rect;
        var caret = FromLabel(TextLabel.Layout.CaretAt(_editor.Caret));
        var room = Rect.Rect;
        var low = room.Corner + new Vector2(8, 0);
        var high = room.End - new Vector2(8, 0);
        // Moves by just as much as the caret sticks out. In a room from 0 to 200 the margins stand
        // at 8 and 192: a caret at 230 gives -38, one at 100 gives 0 and the text stays.
        float x = caret.Corner.X < low.X ? low.X - caret.Corner.X : caret.Corner.X > high.X ? high.X - caret.Corner.X : 0;
        // Heights count upwards, so the caret's lower edge is held against the floor and its upper
        // edge against the ceiling.
        float y = !IsMultiline ? 0 : caret.Corner.Y < low.Y ? low.Y - caret.Corner.Y : caret.End.Y > high.Y ? high.Y - caret.End.Y : 0;
        label.AnchoredPosition += new Vector2(x, y);
    }

    private int IndexAt(PointerInfo pointer)
    {
        if (!TextLabel.IsAlive())
        {
            return 0;
        }

        var area = TextLabel.Rect.Rect;
        // Layout places count from the upper left corner of the label's box, which FromLabel adds
        // back on the way out.
        return TextLabel.Layout.IndexAt(pointer.In(TextLabel.Rect) - new Vector2(area.Corner.X, area.End.Y));
    }

    /// <summary>From the label's text box into the field.</summary>
    private Area FromLabel(Area area)
    {
        var box = TextLabel!.Rect.Rect;
        var world = TextLabel.Transform.ToWorld(new Vector3(new Vector2(box.Corner.X, box.End.Y) + area.Corner, 0));
        var corner = Transform.ToLocal(world);
        // Only the corner is converted; the size is taken over as it is, which fits as long as
        // label and field have the same scale.
        return new Area(new Vector2(corner.X, corner.Y), area.Size);
    }
}
