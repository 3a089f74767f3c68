using Velmora.Board.Contents;
using Velmora.Pieces.Effects;

namespace Velmora.Pieces.Blockers;

/// <summary>A wall. Blows only strike sparks from it.</summary>
public sealed class UndeadBlocker : IBlock
{
    public override int Hit(HitReason reason, ILiveContent? from, bool ancestor)
    {
        ShowBlow(EffectRows.Wall);
        return base.Hit(reason, from, ancestor);
    }
}
