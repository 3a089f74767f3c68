using Velmora.ClientCore.Account;
using Velmora.ClientCore.Plugins;

namespace Velmora.Plugins.Networks.AppLovin;

/// <summary>Has an ad loaded 30 seconds later. The time is that of the game, and stands still while there is no network.</summary>
internal sealed class DelayedLoad
{
    private Action? pending;
    private float timeLeft;

    public void Begin(Action load)
    {
        pending = load;
        timeLeft = Constants.GLOBAL_AD_REQUEST_CD;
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
