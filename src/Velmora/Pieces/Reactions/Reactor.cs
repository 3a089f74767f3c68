using Ostrel.Routines;
using Velmora.Board.Play;

namespace Velmora.Pieces.Reactions;

/// <summary>A reaction that still has to act in the present move.</summary>
public sealed class Reactor(Func<IEnumerator<Wait>> provider)
{
    /// <summary>Fills the list with those of all blockers, then with those that the level itself provides.</summary>
    public static void Fill(List<Reactor> reactors, List<Reaction> reactions)
    {
        reactors.Clear();
        foreach (var reaction in reactions)
        {
            reactors.Add(new Reactor(reaction.React));
        }

        foreach (var level in SessionInfo.current.GetReactions())
        {
            reactors.Add(new Reactor(level.GetReactorLogic()));
        }
    }

    /// <summary>Takes all its steps without waiting.</summary>
    public void RunAtOnce()
    {
        using var steps = provider();
        while (steps.MoveNext())
        {
        }
    }
}
