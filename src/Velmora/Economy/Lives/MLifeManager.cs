using Velmora.AppShell.Positions;
using Velmora.ClientCore.GameEvents;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Timing;
using Velmora.Economy.Wallet;
using EventManager = Velmora.ClientCore.GameEvents.EventManager;

namespace Velmora.Economy.Lives;

/// <summary>Gives lives back with time, also for the time in which the game was closed.</summary>
public sealed class MLifeManager : BaseManager<MLifeManager>
{
    private LifeState? awaited;

    public MLife life { get; } = new();

    /// <summary>Seconds until the next life, as long as one is missing.</summary>
    public int RemainRecoverSecond => MLife.LifeRecoverTime - (int)(Elapsed % MLife.LifeRecoverTime);

    /// <summary>Seconds for which lives stay unlimited.</summary>
    public int RemainInfiniteSecond => life.RemainingInfiniteSeconds();

    /// <summary>Whether the life that a level has cost is lost. Until then the player sees it among his own.</summary>
    public bool gameFailUsedEnergy { get; set; } = true;

    /// <summary>What the player's counters tell. As long as something is on its way to them, that is what they told before.</summary>
    public LifeState Shown => awaited ?? GetPresent();

    /// <summary>Seconds since the life that is coming back began to.</summary>
    private double Elapsed => Math.Max(UnixTime.Now.TotalSeconds - life.CountDownTime, 0);

    public override void Init()
    {
        base.Init();
        MLife.LifeRecoverTime = StoreManager.Instance.getLastGameConfig()?.life_time ?? 0;
        EventManager.Subscribe(EventManagerType.PassOneSecond, PassOneSecond);
        MUserInfoManager.Instance.AddObserver((_, _, isAwaited) =>
        {
            if (!isAwaited)
            {
                ShowPresent();
            }
        });
    }

    /// <summary>Gives lives, or time for which they are unlimited, while the player's counters wait for the picture of it.</summary>
    public void GiveAwaited(Action give)
    {
        var before = Shown;
        give();
        awaited = before;
    }

    /// <summary>Called when the counters have waited long enough.</summary>
    public void ShowPresent() => awaited = null;

    public bool InfiniteLife() => life.InfiniteLife();

    public int GetCurCD() => RemainRecoverSecond;

    public bool LifeFull() => MUserInfoManager.Instance.GetEnergys() >= MLife.LifeMaxCount;

    /// <summary>Called before the first life of a full set is taken: the way back begins now, not when the set became full.</summary>
    public void StartCountDown() => ResetCountDown();

    public void ResetCountDown() => life.CountDownTime = (int)UnixTime.Now.TotalSeconds;

    /// <summary>Comes once a second while game time runs.</summary>
    public void PassOneSecond(object? arg)
    {
        int missing = MLife.LifeMaxCount - MUserInfoManager.Instance.GetEnergys();
        if (missing <= 0 || InfiniteLife())
        {
            return;
        }

        int gained = (int)Math.Min(Elapsed / MLife.LifeRecoverTime, missing);
        if (gained > 0)
        {
            Return(gained);
        }
    }

    private LifeState GetPresent()
    {
        int lives = Math.Min(MUserInfoManager.Instance.GetEnergys() + (gameFailUsedEnergy ? 0 : 1), MLife.LifeMaxCount);
        return new LifeState(
            lives,
            lives < MLife.LifeMaxCount ? UnixTime.Now.TotalSeconds + MLife.LifeRecoverTime - Elapsed % MLife.LifeRecoverTime : 0,
            InfiniteLife() ? life.InfiniteLifeStartTime + (double)life.InfiniteLifeTimeSpan : 0);
    }

    private void Return(int lives) => StorageManager.Instance.WithoutPlayer(() =>
    {
        life.CountDownTime += lives * MLife.LifeRecoverTime;
        MUserInfoManager.Instance.AddEnergy(lives, TessalyPos.TimeLengthGot);
    });
}
