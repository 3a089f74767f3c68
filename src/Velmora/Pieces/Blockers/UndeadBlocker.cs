using Velmora.Board.Contents;
using Velmora.Board.Effects;

namespace Velmora.Pieces.Blockers;

/// <summary>A wall. Blows only strike sparks from it.</summary>
public sealed class UndeadBlocker : IBlock
{
    public override void Hit(HitReason reason, ILiveContent? from)
    {
        ShowBlow(EffectRows.Wall);
        base.Hit(reason, from);
    }
}
