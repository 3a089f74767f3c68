using System.Numerics;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.Level.Guide;

/// <summary>Keeps what the dog says where its row wants it on the board, but always beside what is lit.</summary>
internal sealed class SpeechPlace
{
    /// <summary>To what is lit.</summary>
    private const float Gap = 12;

    /// <summary>Of the search for a free place, and how much longer a way to the side counts.</summary>
    private const float Stride = 16;
    private const float Aside = 2;

    /// <summary>Of two equal ways the later one is taken.</summary>
    private static readonly Vector2[] Directions = [new(1, 1), new(-1, 1), new(1, -1), new(-1, -1)];

    /// <summary>Above and below the text, with a button and without one.</summary>
    private const float Padding = 64;
    private const float ButtonPadding = 108;

    private readonly RectTransform bubble;
    private readonly RectTransform box;
    private readonly RectTransform dog;
    private readonly AnchoredPlace wanted;
    private (Area Sheet, Area Board) arranged;
    private Area[] beside = [];

    /// <param name="bubble">The box with the words, and the dog beside it.</param>
    /// <param name="wanted">Where on the board.</param>
    /// <param name="hasButton">Whether the player has to say that he has read it.</param>
    public SpeechPlace(RectTransform bubble, AnchoredPlace wanted, bool hasButton)
    {
        (this.bubble, this.wanted) = (bubble, wanted);
        (box, dog) = (bubble.Node.Find("ImageBG/Box").Rect, bubble.Node.Find("ImageBG/Dog").Rect);
        bubble.Size = bubble.Size with { Y = box.Node.Get<Label>("Text").Layout.Height + (hasButton ? ButtonPadding : Padding) };
    }

    /// <param name="sheet">Shows all of it.</param>
    /// <param name="board">The cells.</param>
    /// <param name="lit">Must be seen.</param>
    /// <param name="scale">How large it is.</param>
    public void Arrange(RectTransform sheet, Area board, Area[] lit, float scale)
    {
        if (arranged == (sheet.Rect, board) && lit.AsSpan().SequenceEqual(beside))
        {
            return;
        }

        (arranged, beside) = ((sheet.Rect, board), lit);
        bubble.LocalScale = new Vector3(scale);
        bubble.AnchoredPosition = board.Corner + board.Size * wanted.Anchor + wanted.Place * scale;
        var (words, speaker) = (FindPlace(box, scale), FindPlace(dog, scale));
        var way = TryFindWay(sheet.Rect, words, speaker);

        // In a low window there may only be room for the words.
        dog.Node.SetActive(way != null);
        bubble.AnchoredPosition += way ?? TryFindWay(sheet.Rect, words) ?? Vector2.Zero;
    }

    /// <summary>Where a part lies on the sheet when it has sprung open.</summary>
    private Area FindPlace(RectTransform part, float scale)
    {
        var corner = new Vector2(part.LocalPosition.X, part.LocalPosition.Y) + part.Rect.Corner;
        return new Area(bubble.AnchoredPosition + corner * scale, part.Size * scale);
    }

    /// <summary>The shortest way to where it can be seen as a whole and covers nothing, rather up or down than aside.</summary>
    private Vector2? TryFindWay(Area sheet, params Area[] parts)
    {
        Vector2? best = null;
        float shortest = float.PositiveInfinity;
        for (float y = 0; y <= MathF.Min(sheet.Size.Y, shortest); y += Stride)
        {
            for (float x = 0; x <= sheet.Size.X && x * Aside + y <= shortest; x += Stride)
            {
                foreach (var direction in Directions)
                {
                    if (IsFree(sheet, parts, new Vector2(x, y) * direction))
                    {
                        (best, shortest) = (new Vector2(x, y) * direction, x * Aside + y);
                    }
                }
            }
        }

        return best;
    }

    private bool IsFree(Area sheet, Area[] parts, Vector2 way)
    {
        foreach (var part in parts)
        {
            var place = part with { Corner = part.Corner + way };
            if (!sheet.Contains(place.Corner) || !sheet.Contains(place.End))
            {
                return false;
            }

            foreach (var area in beside)
            {
                if (area.Grow(Gap).Overlaps(place))
                {
                    return false;
                }
            }
        }

        return true;
    }
}
