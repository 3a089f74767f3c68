using System.Numerics;

namespace Ostrel.Figures;

/// <summary>How a part is held: turned and scaled about its pivot, then moved. Degrees clockwise, y downwards, as on the drawing.</summary>
public readonly record struct FigurePose(float Turn, Vector2 Offset, Vector2 Scale, string? Shown)
{
    public static FigurePose Rest { get; } = new(0, Vector2.Zero, Vector2.One, null);

    /// <summary>On the way to another pose; what is shown changes half-way.</summary>
    public FigurePose Blend(FigurePose to, float share) => new(
        Turn + (to.Turn - Turn) * share,
        Vector2.Lerp(Offset, to.Offset, share),
        Vector2.Lerp(Scale, to.Scale, share),
        share < .5f ? Shown : to.Shown);
}
