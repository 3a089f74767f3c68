using Ostrel.Scenes;
using Ostrel.Timing;

using Velmora.ClientCore.GameEvents;
using Velmora.ClientCore.Singletons;

namespace Velmora.ClientCore.Timing;

/// <summary>Announces each second of game time. The start scene brings it.</summary>
public sealed class SystemClock : StageletSingleton<SystemClock>, IFixedStep
{
    private int steps;

    /// <summary>Seconds since 1970, with fractions, by the player's clock.</summary>
    public double Now => UnixTime.Now.TotalSeconds;

    public DateTime SecondToDateTime(double second) => UnixTime.FromTicks((Int128)(second * TimeSpan.TicksPerSecond));

    /// <summary>The day of the month.</summary>
    public int day() => Clock.LocalNow.Day;

    public void FixedStep()
    {
        // Counting steps is exact; adding up their length is not.
        if (++steps >= MathF.Round(1 / Clock.FixedStep))
        {
            steps = 0;
            EventManager.Fire(EventManagerType.PassOneSecond, Now);
        }
    }
}
