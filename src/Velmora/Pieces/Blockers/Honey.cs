using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Blockers;

/// <summary>Honey in place of a tile. The first clear beside it, or blow, takes it away.</summary>
public sealed class Honey : IBlock, IDestroyable, IWitness
{
    public void OnContentDestroyed(ISlotContent content) => HitIfBeside(content);

    public override void OnStartDestroying() => Burst(EffectRows.Honey);
}
