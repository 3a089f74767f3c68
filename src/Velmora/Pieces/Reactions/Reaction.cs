
namespace Velmora.Pieces.Reactions;

/// <summary>What a kind of blocker does after each move, when the board has settled.</summary>
public abstract class Reaction
{
    /// <summary>It is done at once; what takes time runs on the pieces themselves.</summary>
    public abstract void React();

    /// <summary>New ones for a level, in the order in which they act.</summary>
    public static List<Reaction> GetReactions() => [new SlimeReaction(), new RearmReaction(), new DiscolorElementReaction()];
}
