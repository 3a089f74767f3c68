using Ostrel.Drawing;

namespace Ostrel.Effects;

/// <summary>What an effect takes over from the thing it happens to. Made once for each kind of thing, not for each effect.</summary>
/// <param name="Palette">Its colours; without them the effect uses its own.</param>
/// <param name="Piece">Its picture.</param>
/// <param name="Symbol">The mark on it.</param>
public sealed record Look(Palette? Palette = null, Sprite? Piece = null, Sprite? Symbol = null)
{
    public static readonly Look Plain = new();

    /// <summary>For what happens while the piece itself is still seen: nothing stands in for it.</summary>
    public Look WithoutPiece => field ??= this with { Piece = null };
}
