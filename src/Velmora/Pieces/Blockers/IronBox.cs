using Velmora.Board.Contents;
using Velmora.Pieces.Effects;
using Velmora.Pieces.Traits;

namespace Velmora.Pieces.Blockers;

/// <summary>An iron box. Only a blow breaks it.</summary>
public sealed class IronBox : IBlock, IDestroyable
{
    public override void OnStartDestroying() => Burst(EffectRows.IronBox);
}
