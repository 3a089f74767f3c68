using Velmora.ClientCore.Timing;

namespace Velmora.Economy.Lives;

/// <summary>What there is to tell of the player's lives. Times are seconds since 1970.</summary>
/// <param name="Lives">How many he has.</param>
/// <param name="NextLife">When the next one comes, if any is missing.</param>
/// <param name="InfiniteEnd">Until when they are unlimited.</param>
public readonly record struct LifeState(int Lives, double NextLife, double InfiniteEnd)
{
    public bool IsInfinite => InfiniteEnd >= UnixTime.Now.TotalSeconds;

    public int InfiniteSeconds => (int)Math.Max(InfiniteEnd - UnixTime.Now.TotalSeconds, 0);

    public int SecondsToNextLife => (int)Math.Max(Math.Ceiling(NextLife - UnixTime.Now.TotalSeconds), 0);
}
