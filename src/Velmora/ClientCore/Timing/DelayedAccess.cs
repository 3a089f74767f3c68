using Ostrel.Timing;

namespace Velmora.ClientCore.Timing;

/// <summary>Grants access once in a while, by the player's clock: long work asks it when to give the engine a frame.</summary>
public sealed class DelayedAccess
{
    private readonly TimeSpan timeSpan;
    private DateTime nextTime;

    public DelayedAccess(float delaySecond, bool fromThisMoment = false)
    {
        timeSpan = TimeSpan.FromMilliseconds(Math.Round(delaySecond * 1000d));
        if (fromThisMoment)
        {
            ResetTimer();
        }
    }

    /// <summary>Whether enough time has passed; if so, the next access has to wait again.</summary>
    public bool GetAccess()
    {
        if (Clock.UtcNow < nextTime)
        {
            return false;
        }

        ResetTimer();
        return true;
    }

    public void ResetTimer() => nextTime = Clock.UtcNow + timeSpan;

    /// <summary>Grants the next access at once.</summary>
    public void Break() => nextTime = default;
}
