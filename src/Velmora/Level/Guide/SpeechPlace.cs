using System.Numerics;
using Ostrel.Scenes;

namespace Velmora.Level.Guide;

/// <summary>Keeps what the dog says where its row wants it on the board, but always beside what is lit.</summary>
/// <param name="bubble">The dog with his words.</param>
/// <param name="wanted">Where on the board.</param>
internal sealed class SpeechPlace(RectTransform bubble, AnchoredPlace wanted)
{
    /// <summary>On a narrower board all of it shrinks.</summary>
    private const float BoardWidth = 680;

    private const float Gap = 20;

    public void Arrange(Area board, Area sheet, Area[] lit)
    {
        float scale = MathF.Min(board.Size.X / BoardWidth, 1);
        bubble.LocalScale = new Vector3(scale);
        var size = bubble.Size * scale;
        var place = board.Corner + board.Size * wanted.Anchor + wanted.Place * scale;
        if (Array.Exists(lit, Covers))
        {
            float low = lit.Min(static area => area.Corner.Y) - Gap - size.Y / 2;
            float high = lit.Max(static area => area.End.Y) + Gap + size.Y / 2;
            place.Y = low - size.Y / 2 < sheet.Corner.Y || (high + size.Y / 2 < sheet.End.Y && high - place.Y < place.Y - low) ? high : low;
        }

        bubble.AnchoredPosition = place;

        bool Covers(Area area) => area.Overlaps(new Area(place - size / 2, size));
    }
}
