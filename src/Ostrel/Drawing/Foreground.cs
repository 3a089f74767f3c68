using System.Numerics;

namespace Ostrel.Drawing;

/// <summary>
/// Things of which a drawn picture knows how far away they are: they hide quads that lie behind them. How far those are away
/// stands in <see cref="Vertex.Distance"/>.
/// </summary>
public sealed class Foreground
{
    /// <summary>What shows everything that stands still.</summary>
    public Layer Still { get; set; }

    /// <summary>Takes its place where something moves.</summary>
    public Layer Moving { get; set; }

    /// <param name="Distances">Those of a target.</param>
    /// <param name="Scale">From the world to its pixels …</param>
    /// <param name="Corner">… where the world begins.</param>
    /// <param name="Size">How much of the target counts, in pixels from its left lower corner.</param>
    public readonly record struct Layer(Page? Distances, Vector2 Scale, Vector2 Corner, Vector2 Size);
}
