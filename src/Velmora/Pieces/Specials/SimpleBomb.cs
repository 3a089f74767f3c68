/*
 * Reuses the whole blast of GrayBomb and changes only its colour, which starts as Unknown, its
 * coins and its effect row.
 */
using Velmora.Board.Colours;
using Velmora.Board.Effects;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Specials;

/// <summary>A coloured bomb, which only levels place.</summary>
public sealed class SimpleBomb : GrayBomb, IPainted
{
    [Ostrel.Templates.RuntimeOnly]
    public ItemColor color { get; set; } = ItemColor.Unknown;

    public override int BonusCoins => 0;

    protected override int BlastRow => EffectRows.ColouredBomb;
}
