using Ostrel.Effects;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Effects;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Specials;

/// <summary>A coloured rocket with four noses, which only levels place. It is slower than the others, and clears its row and its column.</summary>
public sealed class CrossBomb : CrossGrayBomb, IPainted
{
    [Ostrel.Templates.RuntimeOnly]
    public ItemColor color { get; set; } = ItemColor.Unknown;

    public override int BonusCoins => 0;

    protected override float TimeAStep => .06f;

    public override void PlayDestroyCompleteEffect(Slot slot) =>
        EffectManager.ShowAndPlay(EffectRows.ColouredRocket, new Cue(slot.Node, EffectManager.GetLook(this)));
}
