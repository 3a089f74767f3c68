using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Toys;

/// <summary>A rocking horse. No group can touch it, but the first blow sets it off.</summary>
public sealed class RainbowHorseChip : IChip, IDestroyable
{
    public override void OnStartDestroying()
    {
        ShowBlow(EffectRows.HorseLeaves);
        LeapOff();
    }
}
