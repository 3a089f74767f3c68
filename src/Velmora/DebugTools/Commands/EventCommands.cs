/*
 * Developer commands that set the state of the win streak, the pass and the request for events,
 * through the objects that hold it.
 */
using Ostrel.Preferences;
using Velmora.AppShell.Positions;
using Velmora.Economy.Wallet;
using Velmora.Events.Activities;
using Velmora.Events.MedalPass;
using Velmora.Events.WinStreak;

namespace Velmora.DebugTools.Commands;

internal static class EventCommands
{
    /// <summary>
    /// Values outside the range are pulled to its ends: 7 becomes 3, -1 becomes 0.
    /// </summary>
    public static void SetStreak(int level) => WinStreekMgr.Instance.m_WinStreekInfo.WinStreekLevel = Math.Clamp(level, 0, 3);

    public static void ForgetExpiry() => PreferenceStore.Set(ActivityRequest.ExpireKey, "");

    public static void SetMedals(int target)
    {
        var wallet = MUserInfoManager.Instance;
        // AddGoods takes a difference: with 30 medals and a target of 10 it receives -20.
        wallet.AddGoods(GoodsId.Medal, target - wallet.GetGoodsCount(GoodsId.Medal), TessalyPos.BuyItemAddItem);
    }

    public static void RestartPass()
    {
        var pass = OneTimePassMgr.Instance.m_OneTimePassInfo;
        pass.RewardTotalCount = 0;
        pass.ExchangeRewardsGroup.Clear();
        pass.OneTimePlayCount++;
    }
}
