using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.Board.Traits;
using Velmora.Pieces.Chips;

namespace Velmora.Pieces.Blockers;

/// <summary>A soap bubble round whatever lies in its cell. It bursts with the tile or the special piece that goes there.</summary>
public sealed class Bubble : ISlotModifier, IDestroyable, INeedToBeSetup, IWitness
{
    /// <summary>It has come down on its cell.</summary>
    public void OnSetup(Slot slot) => Play("Landing");

    /// <summary>What meets the cell meets the piece in it.</summary>
    public override void Hit(HitReason reason, ILiveContent? from)
    {
    }

    public void OnContentDestroyed(ISlotContent content)
    {
        if (content is SimpleChip or IBomb && content.hitReason != HitReason.Replace && slot is { } cell && cell == content.slot)
        {
            blowDelay = content.blowDelay;
            base.Hit(content.hitReason, content);
        }
    }

    public override void OnStartDestroying() => Burst(EffectRows.Bubble);
}
