using Ostrel.Routines;

namespace Velmora.Board.Traits;

public interface IDestroyable
{
    /// <summary>Its end has begun.</summary>
    bool destroying { get; }

    /// <summary>How it goes; while that runs, the move can't end. Afterwards it is removed. Most are gone at once.</summary>
    IEnumerator<Wait> Destroying()
    {
        yield break;
    }
}
