using Ostrel.Routines;

namespace Velmora.Pieces.Traits;

public interface IDestroyable
{
    /// <summary>The points that it brings.</summary>
    int destroyReward { get; }

    /// <summary>Its end has begun.</summary>
    bool destroying { get; }

    /// <summary>How it goes; while that runs, the move can't end. Afterwards it is removed.</summary>
    IEnumerator<Wait> Destroying();
}
