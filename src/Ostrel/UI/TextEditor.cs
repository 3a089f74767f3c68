using System.Globalization;
using System.Numerics;
using System.Text;
using Ostrel.Hosting;
using Ostrel.Text;

namespace Ostrel.UI;

/// <summary>A text with a caret and a selection, and what the keys do to it. Indices count UTF-16 units.</summary>
internal sealed class TextEditor
{
    public string Text { get; private set; } = "";

    /// <summary>Where writing goes on.</summary>
    public int Caret { get; private set; }

    /// <summary>Where the selection began; the caret's place when nothing is selected.</summary>
    public int Anchor { get; private set; }

    public int Start => Math.Min(Caret, Anchor);

    public int End => Math.Max(Caret, Anchor);

    public int Limit { get; set; }

    public bool IsMultiline { get; set; }

    public bool TakesEmoji { get; set; } = true;

    /// <summary>Replaces everything; true if that changed the text.</summary>
    public bool Set(string text)
    {
        string old = Text;
        Select(0, Text.Length);
        Write(text);
        return Text != old;
    }

    public void Select(int anchor, int caret)
    {
        Anchor = Math.Clamp(anchor, 0, Text.Length);
        Caret = Math.Clamp(caret, 0, Text.Length);
    }

    /// <summary>Does what the player asks for at his keyboard; true if the text changed.</summary>
    /// <param name="stroke">One thing after the other, since each needs the layout as the one before has left it.</param>
    /// <param name="window">Has the clipboard.</param>
    /// <param name="layout">Of the present text.</param>
    public bool Handle(Stroke stroke, IWindow window, TextLayout layout)
    {
        string old = Text;
        switch (stroke.Key)
        {
            case null:
                Write(stroke.Text);
                break;
            case Key.Backspace or Key.Delete:
                if (Start == End)
                {
                    Select(stroke.Key == Key.Backspace ? layout.IndexBefore(Caret) : layout.IndexAfter(Caret), Caret);
                }

                Write("");
                break;
            case Key.Enter when IsMultiline:
                Write("\n");
                break;
            case Key.A or Key.C or Key.V or Key.X when stroke.WithControl:
                HandleCommand(stroke.Key.Value, window);
                break;
            case { } key:
                MoveCaret(key, stroke.WithShift, layout);
                break;
        }

        return Text != old;
    }

    private void HandleCommand(Key letter, IWindow window)
    {
        if (letter == Key.A)
        {
            Select(0, Text.Length);
        }
        else if (letter == Key.V)
        {
            Write(window.Clipboard.ReplaceLineEndings("\n"));
        }
        else if (Start < End)
        {
            window.Clipboard = Text[Start..End];
            if (letter == Key.X)
            {
                Write("");
            }
        }
    }

    private void MoveCaret(Key key, bool selects, TextLayout layout)
    {
        bool hasSelection = Start < End && !selects;
        var (back, onwards) = layout.IsBackwardsAt(Caret) ? (Key.Right, Key.Left) : (Key.Left, Key.Right);
        int? target = key == back ? hasSelection ? Start : layout.IndexBefore(Caret)
            : key == onwards ? hasSelection ? End : layout.IndexAfter(Caret)
            : key == Key.Home ? Text.LastIndexOf('\n', Math.Max(Caret - 1, 0), Math.Max(Caret, 0)) + 1
            : key == Key.End ? Text.IndexOf('\n', Caret) is >= 0 and var end ? end : Text.Length
            : key == Key.Up ? LineBeside(layout, 1)
            : key == Key.Down ? LineBeside(layout, -1)
            : null;
        if (target is { } place)
        {
            Select(selects ? Anchor : place, place);
        }
    }

    private int LineBeside(TextLayout layout, int way)
    {
        var caret = layout.CaretAt(Caret);
        return layout.IndexAt(caret.Centre + new Vector2(0, way * caret.Size.Y));
    }

    /// <summary>Puts a text in the place of the selection, as far as there is room.</summary>
    private void Write(ReadOnlySpan<char> text)
    {
        int room = Limit > 0 ? Limit - (Text.Length - (End - Start)) : int.MaxValue;
        var accepted = new StringBuilder();
        while (!text.IsEmpty)
        {
            // What shows as one character, such as a letter with its accent, goes in as a whole or not at all.
            var character = text[..StringInfo.GetNextTextElementLength(text)];
            if (accepted.Length + character.Length > room)
            {
                break;
            }

            bool isTaken = TakesEmoji || !character.ContainsAnyInRange('\uD800', '\uDFFF');
            if (isTaken && (character[0] == '\n' ? IsMultiline : !char.IsControl(character[0])))
            {
                accepted.Append(character);
            }

            text = text[character.Length..];
        }

        int end = Start + accepted.Length;
        Text = string.Concat(Text.AsSpan(0, Start), accepted.ToString(), Text.AsSpan(End));
        Select(end, end);
    }
}
