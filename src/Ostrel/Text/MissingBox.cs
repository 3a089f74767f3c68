using System.Numerics;
using Ostrel.Scenes;

namespace Ostrel.Text;

/// <summary>The outlined box that stands for a character that no font has.</summary>
internal static class MissingBox
{
    public const float Advance = .62f;

    private const float Stroke = .07f;

    public static Area Bounds => new(new Vector2(.07f, 0), new Vector2(.48f, .7f));

    public static void AddTo(GlyphOutline outline)
    {
        var stroke = new Vector2(Stroke);
        outline.AddRectangle(Bounds.Corner, Bounds.End);

        // The other way round, so that it is a hole.
        var (low, high) = (Bounds.Corner + stroke, Bounds.End - stroke);
        outline.AddRectangle(new Vector2(high.X, low.Y), new Vector2(low.X, high.Y));
    }
}
