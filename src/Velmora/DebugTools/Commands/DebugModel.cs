/*
 * Builds the developer's menu: each entry pairs its two texts with a callback that takes the
 * contents of both input fields. Small adapters turn commands of various shapes into such
 * callbacks and decide two things, whether the menu closes and what happens when a number is
 * missing. GetCfg makes a new list at each call, because the entry "Goto" is there only while the
 * list of chapters is open. A caller that keeps an old list would therefore miss it, or offer it
 * too long.
 */
using System.Globalization;
using Velmora.AppShell.Services;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Machine;
using Velmora.Decoration.ChapterList;
using Velmora.DebugTools.Menu;

namespace Velmora.DebugTools.Commands;

/// <summary>The commands of the developer's menu, in its order.</summary>
public static class DebugModel
{
    /// <summary>What can be done now.</summary>
    public static IReadOnlyList<DebugCfg> GetCfg() =>
    [
        new("使用测试表格配置", "edit a copy of the tables", Then(TableCommands.Edit)),
        new("删除测试用配置", "delete the copied tables", Then(TableCommands.Delete)),
        new("消除胜利", "win this level", Then(LevelCommands.Win)),
        new("解锁房间(chapter ID)", "open a chapter · 1: its id", Strict(LevelCommands.OpenChapter)),
        new("显示视频广告", "watch a video", Stay(AdCommands.ShowVideo)),
        new("显示插屏广告", "see an advertisement", Stay(AdCommands.ShowInterstitial)),
        new("设置金币", "set coins · 1: how many", Strict(GoodsCommands.SetCoins)),
        new("设置装修币\n数量", "set cash · 1: how much", Strict(GoodsCommands.SetCash)),
        new("设置体力", "add lives · 1: how many", Lenient(GoodsCommands.AddLives)),
        new("重置体力倒计时", "end unlimited lives, fill up", Then(GoodsCommands.ResetLives)),
        new("设置道具\n (目标数量,BoostsID)", "add goods · 1: id, 2: how many", AddGoods),
        new("清空存档", "forget the player", Then(AccountCommands.ClearAll)),
        new("网络不好retry", "no network", Then(PopupCommands.ShowNoNetwork)),
        new("跳三消关", "go to a level · 1: its number", Lenient(LevelCommands.SetLevel)),
        new("跳三消挑战关", "go to a chest level · 1: its number", Lenient(LevelCommands.SetChestLevel)),
        new("解锁关卡(填好id和星数)", "does nothing", Stay(static () => { })),
        new("Like Us", "the question", Then(static () => TessalyCommon.Instance.m_UI.ShowLikeUsUI())),
        new("Like Us succeed", "its reward", Then(static () => PopupCommands.Reward(PopName.GameLikeUsRewardPanel))),
        new("facebook login succeed", "its reward", Then(static () => PopupCommands.Reward(PopName.GameConnectFBSuccessPanel))),
        new("装修通关奖励", "reward of a furnished room", Then(PopupCommands.ShowFurnishedRoom)),
        new("Rate Us", "the question", Then(static () => TessalyCommon.Instance.m_UI.ShowRateUSUI(false))),
        new("ClearDailyBonus", "begin the calendar anew", Then(GoodsCommands.ClearDailyBonus)),
        new("存档冲突", "two saved games · 1: x forces one", AskForGame),
        new("设置无限体力/秒", "unlimited lives · 1: seconds", Lenient(GoodsCommands.AddInfiniteLife)),
        new("隐私协议", "closes the menu", Then(static () => { })),
        new("菊花测试", "wait, with a sign after 5 s", Stay(PopupCommands.Wait)),
        new("奖励视频", "watch a video for the last reward", Then(AdCommands.RepeatVideo)),
        new("顶号", "logged in elsewhere", Then(AccountCommands.ReportOtherDevice)),
        new("时间测试", "ask the store for purchases", Stay(static () => VornixNativeBridge.getPurchases())),
        new("清除广告次数及CD", "forget today's advertisements", Stay(AdCommands.ClearCounts)),
        new("清除intersital广告CD", "no wait until the next advertisement", Stay(static () => TessalyCommon.Instance.m_Ads.ClearInterstitialCD())),
        new("buy success", "a purchase, 500 coins", Then(GoodsCommands.Buy)),
        new("buy fail", "a failed purchase", Then(static () => PopupCommands.Show(PopName.GameBuyFailPanel))),
        new("每日奖励", "the daily reward", Then(static () => PopupCommands.Show(PopName.GameDailyAwardPanel))),
        new("邮件动画", "goods from a letter, at home", Stay(PopupCommands.ShowGoodsAtHome)),
        new("加道具动画", "goods fly to the counters", Then(PopupCommands.ShowGoods)),
        new("测试商店", "the shop", Then(static () => TessalyCommon.Instance.m_UI.ShowBuyDiamondUI())),
        new("测试发本地通知", "two notifications", Then(PopupCommands.Notify)),
        .. UIManager.Instance.GetOpenedWindow<UIChapterSelectController>() is { mIsOpen: true }
            ? [new DebugCfg("Goto", "furnish all up to a chapter · 1: its id", Lenient(LevelCommands.FinishChapters))]
            : Array.Empty<DebugCfg>(),
        new("关闭debug按钮", "hide this until the next start", Then(static () => DebugButtonController.Instance.CloseButton())),
        new("升级邮件弹窗", "a letter for the new version", Then(AccountCommands.RequestUpgradeMail)),
        new("ios notify", "may the game notify?", Then(static () => PopupCommands.Show(PopName.GameNotificationsPanel))),
        new("设置连赢等级", "set the win streak · 1: 0 to 3", Strict(EventCommands.SetStreak)),
        new("活动开启", "the pass", Then(static () => PopupCommands.Show(PopName.GameOnePassPanel))),
        new("活动关闭", "the pass is over", Then(static () => PopupCommands.Show(PopName.GameOnePassClosePanel))),
        new("活动等级", "steps of the streak", Then(static () => PopupCommands.Show(PopName.GameWinStreekLevePanel))),
        new("降级提醒", "what leaving would cost", Then(static () => PopWindowBuilder.Pop(PopName.GameOnePassRecommentPanel, 0))),
        new("活动CD时间清除", "ask for events next time", Then(EventCommands.ForgetExpiry)),
        new("一次通关活动积分", "set medals · 1: how many", Strict(EventCommands.SetMedals)),
        new("通关活动重新开始", "begin the pass anew", Then(EventCommands.RestartPass)),
    ];

    /// <summary>
    /// Ignores both fields and leaves the menu open, so the command can be pressed again at once.
    /// Used for an action that needs no number.
    /// </summary>
    private static Action<string, string> Stay(Action action) => (_, _) => action();

    /// <summary>
    /// Ignores both fields too, but hides the menu before the action runs, which suits commands
    /// that open a popup or change the screen.
    /// </summary>
    private static Action<string, string> Then(Action action) => (_, _) => CloseAnd(action);

    /// <summary>Without a number in the first field nothing happens, and the menu stays.</summary>
    private static Action<string, string> Strict(Action<int> action) => Strict((number, _) => action(number));

    /// <summary>
    /// The number is read before anything closes, so a mistyped field can be corrected in place.
    /// "12" hides the menu and passes 12 on; "", "abc" or "1.5" bring only the message. The second
    /// field goes to the command as raw text, whose meaning the command itself decides; the
    /// overload for one number drops it.
    /// </summary>
    private static Action<string, string> Strict(Action<int, string> action) => (first, second) =>
    {
        if (TryRead(first, out int number))
        {
            CloseAnd(() => action(number, second));
        }
        else
        {
            ToastManager.Instance.ShowMessage("Write a number into field 1.");
        }
    };

    /// <summary>Without a number in the first field only the menu closes.</summary>
    private static Action<string, string> Lenient(Action<int> action) => (first, _) => CloseAnd(() =>
    {
        // This runs inside the action, when the menu is already hidden. "abc" therefore closes the
        // menu and has no further effect, whereas Strict would keep it open and show a message.
        if (TryRead(first, out int number))
        {
            action(number);
        }
    });

    /// <summary>
    /// The first field is the id, the second the count. There are three outcomes: with either field
    /// empty the menu just closes; with two numbers it closes and the goods are added, so "3" and
    /// "10" add 10 of id 3; with text that is no number, such as "x" and "10", neither branch is
    /// taken and the menu stays as it is.
    /// </summary>
    private static void AddGoods(string id, string count)
    {
        if (id.Length == 0 || count.Length == 0)
        {
            CloseAnd(static () => { });
        }
        else if (TryRead(id, out int goods) && TryRead(count, out int number))
        {
            CloseAnd(() => GoodsCommands.Add(goods, number));
        }
    }

    /// <summary>
    /// Only the length of the first field counts, not its content: "x" forces the server's copy,
    /// and so does "0". An empty field leaves the choice open. The second parameter is there to fit
    /// the callback's shape.
    /// </summary>
    private static void AskForGame(string force, string unused) => CloseAnd(() => AccountCommands.RaiseConflict(force.Length > 0));

    /// <summary>
    /// The menu is hidden first, so whatever the action opens is not covered by it, and the menu is
    /// already gone if the action throws.
    /// </summary>
    private static void CloseAnd(Action action)
    {
        DebugButtonController.Instance.CloseUI();
        action();
    }

    /// <summary>
    /// Accepts a leading sign and spaces around the digits, independent of the device's language: "
    /// -5 " gives -5. Decimals, group separators, empty text and values outside the range of int
    /// give false. Negative numbers and zero do get through, so a command with a narrower range has
    /// to check it itself.
    /// </summary>
    private static bool TryRead(string text, out int number) => int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out number);
}
