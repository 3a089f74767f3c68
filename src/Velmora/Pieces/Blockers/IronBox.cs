using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Blockers;

/// <summary>An iron box. Only a blow breaks it.</summary>
public sealed class IronBox : IBlock, IDestroyable
{
    public override void OnStartDestroying() => Burst(EffectRows.IronBox);
}
