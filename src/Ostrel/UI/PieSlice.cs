using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;

namespace Ostrel.UI;

/// <summary>Shows the part of a picture that a clock's hand has passed.</summary>
internal static class PieSlice
{
    public static void Add(QuadList quads, Sprite sprite, Area place, float share, Ink ink)
    {
        // The outline from the top on, clockwise; the hand may stop between two of these points.
        ReadOnlySpan<Vector2> outline = [new(0, 1), new(1, 1), new(1, 0), new(1, -1), new(0, -1), new(-1, -1), new(-1, 0), new(-1, 1), new(0, 1)];
        for (int i = 0; i < 8 && share * 8 > i; i++)
        {
            float part = MathF.Min(share * 8 - i, 1);
            var from = outline[i];
            var angle = MathF.Tau * (i + part) / 8;
            var hand = new Vector2(MathF.Sin(angle), MathF.Cos(angle));
            var to = part < 1 ? hand / MathF.Max(MathF.Abs(hand.X), MathF.Abs(hand.Y)) : outline[i + 1];
            quads.Add(sprite.Page, Corner(Vector2.Zero), Corner(from), Corner(to), Corner(Vector2.Zero));
        }

        (Vector2, Vector2, Ink) Corner(Vector2 at)
        {
            var shares = (at + Vector2.One) / 2;
            return (place.Corner + place.Size * shares, sprite.Source.Corner + sprite.Source.Size * new Vector2(shares.X, 1 - shares.Y), ink);
        }
    }
}
