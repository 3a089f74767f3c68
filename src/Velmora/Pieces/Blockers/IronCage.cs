using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Blockers;

/// <summary>Bars over a piece. The first clear beside them, or blow, breaks them.</summary>
public sealed class IronCage : ICage, IDestroyable, IWitness
{
    public void OnContentDestroyed(ISlotContent content) => HitIfBeside(content);

    public override void OnStartDestroying()
    {
        Burst(EffectRows.IronCage);
        SetFree();
    }
}
