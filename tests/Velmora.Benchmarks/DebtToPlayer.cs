using Velmora.Tests.Events;

namespace Velmora.Benchmarks;

/// <summary>Something that the player has earned and gets only later.</summary>
internal abstract class DebtToPlayer
{
    /// <summary>Whether he has all of it, and nothing twice.</summary>
    public abstract bool IsPaidOnce { get; }

    /// <summary>Brings a new game to the moment before he earns it.</summary>
    public abstract void Begin(EventGame game);

    /// <summary>Plays on until he has it, from wherever he is. After each step a frame passes.</summary>
    public abstract IEnumerable<bool> GoOn(EventGame game);
}
