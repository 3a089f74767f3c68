using Velmora.Board.Contents;
using Velmora.Board.Traits;

namespace Velmora.Pieces.Reactions;

/// <summary>Blockers that were hit in this move can be hit again.</summary>
public sealed class RearmReaction : Reaction
{
    public override void React()
    {
        foreach (var piece in ILiveContent.GetAll<IRearmed>())
        {
            piece.Rearm();
        }
    }
}
