using Ostrel.Routines;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Blockers;

/// <summary>A pot that falls like a tile. Where it breaks, its honey stays.</summary>
public sealed class HoneyPot : IChip, IDestroyable, IWitness
{
    /// <summary>From the blow to the honey, and from there until the next piece may move.</summary>
    private const float PourTime = .15f;

    public void OnContentDestroyed(ISlotContent content) => HitIfBeside(content);

    public override void OnStartDestroying() => Burst(EffectRows.HoneyPot);

    public IEnumerator<Wait> Destroying()
    {
        yield return Wait.Seconds(PourTime);
        FieldAssistant.main.Add<Honey>(slot, ItemColor.Unknown)?.animator?.Play("Add");
        yield return Wait.Seconds(PourTime);
    }
}
