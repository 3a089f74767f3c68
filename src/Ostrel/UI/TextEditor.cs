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

    /// <summary>Does what the player's keys ask for; true if the text changed.</summary>
    public bool Handle(IWindow window, TextLayout layout)
    {
        string old = Text;
        if (window.IsDown(Key.Control))
        {
            HandleCommand(window);
        }

        if (window.WasPressed(Key.Backspace) || window.WasPressed(Key.Delete))
        {
            if (Start == End)
            {
                Select(window.WasPressed(Key.Backspace) ? layout.IndexBefore(Caret) : layout.IndexAfter(Caret), Caret);
            }

            Write("");
        }

        if (IsMultiline && window.WasPressed(Key.Enter))
        {
            Write("\n");
        }

        if (!window.Typed.IsEmpty && !window.IsDown(Key.Control))
        {
            Write(window.Typed);
        }

        if (Text == old)
        {
            MoveCaret(window, layout);
        }

        return Text != old;
    }

    private void HandleCommand(IWindow window)
    {
        if (window.WasPressed(Key.A))
        {
            Select(0, Text.Length);
        }

        if ((window.WasPressed(Key.C) || window.WasPressed(Key.X)) && Start < End)
        {
            window.Clipboard = Text[Start..End];
            if (window.WasPressed(Key.X))
            {
                Write("");
            }
        }

        if (window.WasPressed(Key.V))
        {
            Write(window.Clipboard.ReplaceLineEndings("\n"));
        }
    }

    private void MoveCaret(IWindow window, TextLayout layout)
    {
        bool selects = window.IsDown(Key.Shift), hasSelection = Start < End && !selects;
        var (back, onwards) = layout.IsBackwardsAt(Caret) ? (Key.Right, Key.Left) : (Key.Left, Key.Right);
        int? target = window.WasPressed(back) ? hasSelection ? Start : layout.IndexBefore(Caret)
            : window.WasPressed(onwards) ? hasSelection ? End : layout.IndexAfter(Caret)
            : window.WasPressed(Key.Home) ? Text.LastIndexOf('\n', Math.Max(Caret - 1, 0), Math.Max(Caret, 0)) + 1
            : window.WasPressed(Key.End) ? Text.IndexOf('\n', Caret) is >= 0 and var end ? end : Text.Length
            : window.WasPressed(Key.Up) ? LineBeside(layout, 1)
            : window.WasPressed(Key.Down) ? LineBeside(layout, -1)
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
