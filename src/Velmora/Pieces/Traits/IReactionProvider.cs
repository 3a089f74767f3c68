using Ostrel.Routines;

namespace Velmora.Pieces.Traits;

/// <summary>Something in the level that does its own part after each move.</summary>
public interface IReactionProvider
{
    Func<IEnumerator<Wait>> GetReactorLogic();
}
