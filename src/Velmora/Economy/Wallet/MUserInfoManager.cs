using System.Text.Json.Nodes;
using Velmora.AppShell.Positions;
using Velmora.ClientCore.GameEvents;
using Velmora.ClientCore.Singletons;
using Velmora.Economy.Lives;

namespace Velmora.Economy.Wallet;

/// <summary>
/// The wallet: the one road by which anything is given to the player or taken from him. Whoever takes asks first whether
/// there is enough; taking more leaves nothing.
/// </summary>
/// <remarks>The last argument of each change says whether observers wait for a picture of it to arrive.</remarks>
public sealed class MUserInfoManager : BaseManager<MUserInfoManager>
{
    public MUserInfo userInfo { get; } = new();

    public int GetLevel() => userInfo.Level;

    public void SetLevel(int level)
    {
        userInfo.Level = level;
        EventManager.Fire(EventManagerType.LevelChange, null);
    }

    public void AddLevel(int level) => SetLevel(userInfo.Level + level);

    public int GetCoins() => userInfo.Coin;

    public int GetCashs() => userInfo.Cash;

    public int GetEnergys() => userInfo.Life;

    public int GetGoodsCount(int goodsId) => userInfo.GetGoodsValue(goodsId);

    public void AddCoin(int coin, TessalyPos pos, bool ignore = false) => Change(GoodsId.Coin, coin, At(pos), ignore, EventManagerType.CoinChange);

    public void AddCash(int cash, TessalyPos pos, bool ignore = false) => Change(GoodsId.Cash, cash, At(pos), ignore, EventManagerType.CashChange);

    public void AddEnergy(int life, TessalyPos pos, bool ignore = false) => Change(GoodsId.Life, life, At(pos), ignore, EventManagerType.EnegerChange);

    public void AddGoods(int goodsId, int count, TessalyPos pos, bool ignore = false) => AddGoods(goodsId, count, At(pos), ignore);

    /// <summary>Takes every goods id; of <see cref="GoodsId.InfiniteLife"/> the count is seconds.</summary>
    public void AddGoods(int goodsId, int count, TessalyPosData data, bool ignore = false)
    {
        if (ignore && goodsId is GoodsId.Life or GoodsId.InfiniteLife)
        {
            MLifeManager.Instance.GiveAwaited(() => Give(goodsId, count, data, ignore));
        }
        else
        {
            Give(goodsId, count, data, ignore);
        }
    }

    /// <summary>False, and nothing happens, for less than one coin.</summary>
    public bool ConsumeCoin(int coin, TessalyPos pos, bool ignore = false) => ConsumeCoin(coin, At(pos), ignore);

    public bool ConsumeCoin(int coin, TessalyPosData data, bool ignore = false) =>
        TryTake(GoodsId.Coin, coin, data, ignore, EventManagerType.CoinChange);

    public bool ConsumeCash(int cash, TessalyPos pos, bool ignore = false) =>
        TryTake(GoodsId.Cash, cash, At(pos), ignore, EventManagerType.CashChange);

    /// <summary>Costs nothing while lives are unlimited.</summary>
    public bool ConsumeEnergy(int life, TessalyPos pos, bool ignore = false) =>
        MLifeManager.Instance.InfiniteLife() || TryTake(GoodsId.Life, life, At(pos), ignore, EventManagerType.EnegerChange);

    public bool ConsumeGoods(int goodsId, int count, TessalyPosData data, bool ignore = false) =>
        TryTake(goodsId, count, data, ignore, EventManagerType.BoosterChange);

    /// <summary>Sets a count without an event and without a report.</summary>
    public void SetGoodsCount(int goodsId, int count) => userInfo.SetGoodsValue(goodsId, count, false);

    /// <summary>Takes over what an older server knows: "user" with the time of the lives, and "props" with goods ids and counts.</summary>
    public void UpdateData(JsonNode? gameArchive)
    {
        if (gameArchive == null)
        {
            return;
        }

        MLifeManager.Instance.life.CountDownTime = (int?)gameArchive["user"]?["lifeUpdateTime"] ?? 0;
        foreach (var item in gameArchive["props"]?.AsArray() ?? [])
        {
            SetGoodsCount((int?)item?["itemId"] ?? 0, (int?)item?["num"] ?? 0);
        }
    }

    public void AddObserver(Action<int, int, bool> observer) => userInfo.AddObserver(observer);

    public void RemoveObserver(Action<int, int, bool> observer) => userInfo.RemoveObserver(observer);

    public void notifyChanged(int type, int value, bool delay) => userInfo.notifyChanged(type, value, delay);

    public void checkInviteAwardRequest() => userInfo.checkInviteAwardRequest();

    private static TessalyPosData At(TessalyPos pos) => new() { m_Pos = pos };

    private void Give(int goodsId, int count, TessalyPosData data, bool ignore)
    {
        if (goodsId == GoodsId.InfiniteLife)
        {
            MLifeManager.Instance.life.AddInfiniteLife(count, data.m_Pos, data, ignore);
        }
        else
        {
            Change(goodsId, count, data, ignore, EventManagerType.BoosterChange);
        }
    }

    private bool TryTake(int goodsId, int count, TessalyPosData data, bool ignore, EventManagerType told)
    {
        if (count < 1)
        {
            return false;
        }

        Change(goodsId, -count, data, ignore, told);
        return true;
    }

    private void Change(int goodsId, int count, TessalyPosData data, bool ignore, EventManagerType told)
    {
        userInfo.ItemChange(goodsId, count, data, ignore);
        EventManager.Fire(told, told == EventManagerType.BoosterChange ? goodsId : null);
    }
}
