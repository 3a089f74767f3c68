using System.Numerics;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.Level.Guide;

/// <summary>Keeps what the dog says where its row wants it on the board, but always beside what is lit.</summary>
internal sealed class SpeechPlace
{
    /// <summary>On a narrower board all of it shrinks.</summary>
    private const float BoardWidth = 680;

    /// <summary>To what is lit.</summary>
    private const float Gap = 16;

    /// <summary>Above and below the text, with a button and without one.</summary>
    private const float Padding = 64;
    private const float ButtonPadding = 108;

    private readonly RectTransform bubble;
    private readonly RectTransform box;
    private readonly RectTransform dog;
    private readonly AnchoredPlace wanted;

    /// <param name="bubble">The box with the words, and the dog beside it.</param>
    /// <param name="wanted">Where on the board.</param>
    /// <param name="hasButton">Whether the player has to say that he has read it.</param>
    public SpeechPlace(RectTransform bubble, AnchoredPlace wanted, bool hasButton)
    {
        (this.bubble, this.wanted) = (bubble, wanted);
        (box, dog) = (bubble.Node.Find("Box").Rect, bubble.Node.Find("Dog").Rect);
        bubble.Size = bubble.Size with { Y = box.Node.Get<Label>("Text").Layout.Height + (hasButton ? ButtonPadding : Padding) };
    }

    /// <param name="sheet">Shows all of it.</param>
    /// <param name="board">The cells.</param>
    /// <param name="lit">Must be seen.</param>
    public void Arrange(RectTransform sheet, Area board, Area[] lit)
    {
        float scale = MathF.Min(board.Size.X / BoardWidth, 1);
        bubble.LocalScale = new Vector3(scale);
        bubble.AnchoredPosition = board.Corner + board.Size * wanted.Anchor + wanted.Place * scale;
        var (words, speaker) = (sheet.Find(box), sheet.Find(dog));
        if (!Array.Exists(lit, area => area.Grow(Gap).Overlaps(words) || area.Overlaps(speaker)))
        {
            return;
        }

        // To the nearer side of what is lit, if there is room.
        float low = MathF.Min(words.Corner.Y, speaker.Corner.Y);
        float high = MathF.Max(words.End.Y, speaker.End.Y);
        float up = lit.Max(static area => area.End.Y) + Gap - low;
        float down = high + Gap - lit.Min(static area => area.Corner.Y);
        var all = sheet.Rect;
        bool goesUp = high + up <= all.End.Y && (up < down || low - down < all.Corner.Y);
        bubble.AnchoredPosition += new Vector2(0, goesUp ? up : -down);
    }
}
