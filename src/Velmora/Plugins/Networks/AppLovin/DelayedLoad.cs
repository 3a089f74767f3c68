using Velmora.ClientCore.Account;

namespace Velmora.Plugins.Networks.AppLovin;

/// <summary>Has an ad loaded 30 seconds later. The time is that of the game, and stands still while there is no network.</summary>
internal sealed class DelayedLoad
{
    private const float Delay = 30;

    private Action? pending;
    private float timeLeft;

    public void Begin(Action load)
    {
        pending = load;
        timeLeft = Delay;
    }

    /// <summary>Called every frame.</summary>
    /// <returns>False while it waits.</returns>
    public bool Advance(float step)
    {
        if (pending is not { } load)
        {
            return true;
        }

        if (!SdkContext.Current.Server.HasNetwork)
        {
            return false;
        }

        if (timeLeft > 0)
        {
            timeLeft -= step;
            return false;
        }

        pending = null;
        load();
        return true;
    }
}
