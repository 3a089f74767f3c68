using Ostrel.Hosting;
using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Blockers;

/// <summary>Slime in place of a tile. The first clear beside it, or blow, takes it away; else it grows (<see cref="Reactions.SlimeReaction"/>).</summary>
public sealed class Slime : IBlock, IDestroyable, IWitness
{
    private static readonly PerGame<bool> Crushed = new();

    /// <summary>Some slime has been hit since the last growth was due.</summary>
    public static bool crushed
    {
        get => Crushed.Value;
        set => Crushed.Value = value;
    }

    /// <summary>It comes with a new level, or in a move in which none was hit.</summary>
    public override void Initialize()
    {
        base.Initialize();
        crushed = false;
    }

    /// <summary>Another one comes out of it.</summary>
    public void Bulge() => Play("Bulge");

    public override IEnumerable<string> GetAnimationNames() => ["Bulge"];

    public void OnContentDestroyed(ISlotContent content) => HitIfBeside(content);

    public override void Hit(HitReason reason, ILiveContent? from)
    {
        crushed = true;
        base.Hit(reason, from);
    }

    public override void OnStartDestroying() => Burst(EffectRows.Slime);
}
