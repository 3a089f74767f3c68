using Velmora.AppShell.Positions;
using Velmora.ClientCore.GameEvents;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Timing;
using Velmora.Economy.Wallet;
using EventManager = Velmora.ClientCore.GameEvents.EventManager;

namespace Velmora.Economy.Lives;

/// <summary>Gives lives back with time, also for the time in which the game was closed.</summary>
public sealed class MLifeManager : BaseManager<MLifeManager>
{
    public MLife life { get; } = new();

    /// <summary>Seconds until the next life, as of the last full second in which one was missing.</summary>
    public int RemainRecoverSecond { get; private set; }

    /// <summary>Seconds for which lives stay unlimited.</summary>
    public int RemainInfiniteSecond { get; private set; }

    /// <summary>Whether the life that a level has cost is lost. Until then the player sees it among his own.</summary>
    public bool gameFailUsedEnergy { get; set; } = true;

    /// <summary>The lives as the player sees them.</summary>
    public int ShownLives => Math.Min(MUserInfoManager.Instance.GetEnergys() + (gameFailUsedEnergy ? 0 : 1), MLife.LifeMaxCount);

    public override void Init()
    {
        base.Init();
        MLife.LifeRecoverTime = StoreManager.Instance.getLastGameConfig()?.life_time ?? 0;
        EventManager.Subscribe(EventManagerType.PassOneSecond, PassOneSecond);
    }

    public bool InfiniteLife() => life.InfiniteLife();

    public int GetCurCD() => RemainRecoverSecond;

    public bool LifeFull() => MUserInfoManager.Instance.GetEnergys() >= MLife.LifeMaxCount;

    /// <summary>Called before the first life of a full set is taken: the way back begins now, not when the set became full.</summary>
    public void StartCountDown() => ResetCountDown();

    public void ResetCountDown() => life.CountDownTime = (int)UnixTime.Now.TotalSeconds;

    /// <summary>Comes once a second while game time runs.</summary>
    public void PassOneSecond(object? arg)
    {
        if (InfiniteLife())
        {
            RemainInfiniteSecond = life.RemainingInfiniteSeconds();
            return;
        }

        int missing = MLife.LifeMaxCount - MUserInfoManager.Instance.GetEnergys();
        if (missing <= 0)
        {
            return;
        }

        int period = MLife.LifeRecoverTime;
        double elapsed = UnixTime.Now.TotalSeconds - life.CountDownTime;
        int periods = (int)Math.Min(elapsed / period, int.MaxValue);
        RemainRecoverSecond = period - (int)(elapsed - (double)periods * period);
        int gained = Math.Min(missing, periods);
        if (gained > 0)
        {
            life.CountDownTime += gained * period;
            MUserInfoManager.Instance.AddEnergy(gained, TessalyPos.TimeLengthGot);
        }
    }
}
