/*
 * Developer commands that change what the player owns: coins, cash, lives and other goods, as well
 * as the daily calendar. Changes go through the wallet where it has a call for them, and to the
 * life record directly for countdown and unlimited time. Setting an amount means working out the
 * difference from what is held now.
 */
using Ostrel.Scenes;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Timing;
using Velmora.Decoration.Chapters;
using Velmora.Decoration.Home;
using Velmora.Economy.Lives;
using Velmora.Economy.Rewards;
using Velmora.Economy.Shop;
using Velmora.Economy.Wallet;

namespace Velmora.DebugTools.Commands;

internal static class GoodsCommands
{
    private static MUserInfoManager Wallet => MUserInfoManager.Instance;

    public static void SetCoins(int target) => Wallet.AddCoin(target - Wallet.GetCoins(), TessalyPos.BuyItemAddItem);

    /// <summary>Anything in the second field keeps the cash as it is.</summary>
    public static void SetCash(int target, string second)
    {
        // The sign picks the call, and both calls get a positive amount: with 50 held, a target of
        // 80 adds 30, a target of 20 consumes 30, and 50 does nothing.
        int missing = second.Length == 0 ? target - Wallet.GetCashs() : 0;
        if (missing > 0)
        {
            Wallet.AddCash(missing, TessalyPos.BuyItemAddItem);
        }
        else if (missing < 0)
        {
            Wallet.ConsumeCash(-missing, TessalyPos.UseItemInLevel);
        }
    }

    public static void AddLives(int count) => Wallet.AddEnergy(count, TessalyPos.BuyItemAddItem);

    public static void ResetLives()
    {
        var life = MLifeManager.Instance.life;
        // The countdown restarts at the present second, and unlimited time ends before the lives
        // are added.
        life.CountDownTime = (int)UnixTime.Now.TotalSeconds;
        (life.InfiniteLifeTimeSpan, life.InfiniteLifeStartTime) = (0, 0);
        Wallet.AddEnergy(MLife.LifeMaxCount, TessalyPos.BuyItemAddItem);
    }

    public static void AddInfiniteLife(int seconds)
    {
        if (seconds <= 0)
        {
            return;
        }

        // The announcement only describes the goods for the popup; the next call grants the time.
        var line = AddGoodData.Announce(GoodsId.InfiniteLife, seconds);
        MLifeManager.Instance.life.AddInfiniteLife(
            seconds, TessalyPos.PurchaseCoinInLobby, new TessalyPosData { m_Pos = TessalyPos.PurchaseCoinInLobby, m_Params = ["productID"] });
        PopWindowBuilder.Pop(PopName.AddGoodsPanel, new[] { line });
    }

    public static void Add(int goods, int count) => Wallet.AddGoods(goods, count, TessalyPos.BuyItemAddItem);

    /// <summary>At home the counters make way for the thanks.</summary>
    public static void Buy()
    {
        Add(GoodsId.Coin, 500);
        var thanks = PopWindowBuilder.Pop(PopName.GameBuySuccessPanel, new ShopPackageInfo("", 101, false, 4.99m, "", 500, 0));
        if (UIManager.Instance.GetOpenedWindow<UIMainController>() is { } home)
        {
            var bar = home.Node.Find("TitleBar");
            bar.Fade(false);
            // The home screen may be gone by the time this runs, so the bar is checked again
            // before it is shown.
            thanks.Then(_ => bar.Alive()?.Fade(true));
        }
    }

    public static void ClearDailyBonus() => GlobalData.Instance.storageDeco.StorageDailyAward.Clear();
}
