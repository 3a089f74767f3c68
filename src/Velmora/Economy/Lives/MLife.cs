using Ostrel.Hosting;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Timing;
using Velmora.Economy.Wallet;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Economy.Lives;

/// <summary>The times of the lives: since when one is coming back, and how long they are unlimited. Seconds since 1970.</summary>
public sealed class MLife
{
    /// <summary>The most lives a player can have.</summary>
    public const int LifeMaxCount = 5;

    private const int UsualRecoverTime = 1800;

    private static readonly PerGame<int> RecoverTime = new(static () => UsualRecoverTime);

    /// <summary>Seconds for one life to come back.</summary>
    public static int LifeRecoverTime
    {
        get => RecoverTime.Value;
        internal set => RecoverTime.Value = value > 0 ? value : UsualRecoverTime;
    }

    /// <summary>When the life that is coming back began to; now, if nothing has been stored yet.</summary>
    public int CountDownTime
    {
        get => Times.CountDownTime = UnixTime.NotAhead(Times.CountDownTime > 0 ? Times.CountDownTime : int.MaxValue);
        set => Times.CountDownTime = value;
    }

    public int InfiniteLifeStartTime
    {
        get => Times.InfiniteLifeStartTime = UnixTime.NotAhead(Times.InfiniteLifeStartTime);
        set => Times.InfiniteLifeStartTime = value;
    }

    public int InfiniteLifeTimeSpan
    {
        get => Spans.InfiniteLifeTimeSpan;
        set => Spans.InfiniteLifeTimeSpan = Math.Max(value, 0);
    }

    private static StorageTessalyCommon Times => StorageManager.Instance.GetStorage<StorageTessalyCommon>();

    private static StorageTessalyCommonProtect Spans => StorageManager.Instance.GetStorage<StorageTessalyCommonProtect>();

    /// <summary>Whether lives are unlimited now.</summary>
    public bool InfiniteLife() =>
        InfiniteLifeTimeSpan > 0 && InfiniteLifeStartTime + (double)InfiniteLifeTimeSpan >= UnixTime.Now.TotalSeconds;

    /// <summary>Gives unlimited lives, or more of them if they are unlimited already.</summary>
    /// <param name="second">For how long.</param>
    /// <param name="pos">Why.</param>
    /// <param name="data1">Why, with all that is known about it.</param>
    /// <param name="ignore">Whether the player's counters wait for a picture of it to arrive, as in the wallet.</param>
    public void AddInfiniteLife(int second, TessalyPos pos, TessalyPosData? data1 = null, bool ignore = false)
    {
        bool isRunning = InfiniteLife();
        int before = isRunning ? RemainingInfiniteSeconds() : 0;
        TessalyCommon.Instance.m_BI.ItemChange_BI(
            BiEventDecoration.Types.Item.EnergyInfinite, before, second, data1 ?? new TessalyPosData { m_Pos = pos }, GoodsId.InfiniteLife);

        InfiniteLifeTimeSpan = (int)Math.Min((isRunning ? (long)InfiniteLifeTimeSpan : 0) + second, int.MaxValue);
        if (!isRunning)
        {
            InfiniteLifeStartTime = (int)UnixTime.Now.TotalSeconds;
            MUserInfoManager.Instance.AddEnergy(LifeMaxCount, TessalyPos.AddEnergyByInfiniteEnergy, ignore);
        }

        StorageManager.Instance.SaveToLocal();
    }

    internal int RemainingInfiniteSeconds() => (int)(InfiniteLifeTimeSpan - (UnixTime.Now.TotalSeconds - InfiniteLifeStartTime));
}
