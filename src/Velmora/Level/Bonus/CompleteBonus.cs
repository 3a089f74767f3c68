using Ostrel.Routines;
using Velmora.Board.Contents;

namespace Velmora.Level.Bonus;

/// <summary>What is shown between the last goal and the win.</summary>
public abstract class CompleteBonus : ILiveContent
{
    /// <summary>Called when the last goal is met: gives the player what he is about to see, so that he has it whenever the game ends.</summary>
    public abstract void PayAhead();

    /// <summary>Whether there is nothing to show.</summary>
    public abstract bool IsComplete();

    public abstract IEnumerator<Wait> Logic();
}
