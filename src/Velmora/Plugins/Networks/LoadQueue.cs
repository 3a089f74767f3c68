using Velmora.ClientCore.Account;
using Velmora.ClientCore.Plugins;
using Velmora.ClientCore.Timing;

namespace Velmora.Plugins.Networks;

/// <summary>Ads that wait until they are loaded again. Every 30 seconds of the game it is the turn of all of them, as soon as there is a network.</summary>
internal sealed class LoadQueue
{
    private readonly HashSet<Action> loads = [];
    private float timeLeft;

    /// <param name="firstWait">How long the first of them wait.</param>
    public LoadQueue(float firstWait)
    {
        timeLeft = firstWait;
        TimerManager.Instance.AddDelegate(Update);
    }

    /// <summary>Has it called once, however often it is added until then.</summary>
    public void Add(Action load) => loads.Add(load);

    private void Update(float step)
    {
        if (timeLeft > 0)
        {
            timeLeft -= step;
        }
        else if (SdkContext.Current.Server.HasNetwork)
        {
            timeLeft = Constants.GLOBAL_AD_REQUEST_CD;
            Action[] due = [.. loads];
            loads.Clear();
            foreach (var load in due)
            {
                load();
            }
        }
    }
}
