using Ostrel.Routines;
using Ostrel.Timing;

namespace Velmora.ClientCore.Timing;

/// <summary>Waits until a condition has held without a break for more than some seconds of game time.</summary>
public sealed class WaitWithDelay(Func<bool> predicate, float delay) : IWaitCondition
{
    private double? lastTrue;

    public bool KeepsWaiting()
    {
        if (!predicate())
        {
            lastTrue = null;
            return true;
        }

        lastTrue ??= Clock.Now;
        return lastTrue + delay >= Clock.Now;
    }
}
