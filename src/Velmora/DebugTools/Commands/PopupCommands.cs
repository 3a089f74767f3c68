using Ostrel.Routines;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Waiting;
using Velmora.AppShell.Windows;
using Velmora.DebugTools.Menu;
using Velmora.Decoration.ChapterList;
using Velmora.Decoration.Home;
using Velmora.Economy.Reminders;
using Velmora.Economy.Rewards;
using Velmora.Economy.Wallet;

namespace Velmora.DebugTools.Commands;

internal static class PopupCommands
{
    private static readonly int[] Goods =
    [
        GoodsId.Coin, GoodsId.Life, GoodsId.Cash, GoodsId.InfiniteLife, GoodsId.Rocket, GoodsId.Bomb, GoodsId.ColourBomb,
        GoodsId.Hammer, GoodsId.Row, GoodsId.Column, GoodsId.BigBomb,
    ];

    /// <summary>Opens a popup with the data of its preview. The sign for waiting is no window, though it has a popup's name.</summary>
    public static void Show(PopName popup)
    {
        if (popup == PopName.GameWaitingPanel)
        {
            Wait();
        }
        else
        {
            PopWindowBuilder.SelectPopWindow(popup);
        }
    }

    /// <summary>Gives 500 coins, which the popup tells of.</summary>
    public static void Reward(PopName popup)
    {
        MUserInfoManager.Instance.AddCoin(500, TessalyPos.BuyItemAddItem, true);
        Show(popup);
    }

    /// <summary>It takes the home screen's place, as at the end of a room, and leads on to the list of chapters.</summary>
    public static void ShowFurnishedRoom()
    {
        var reward = PopWindowBuilder.SelectPopWindow(PopName.GameRoomFinishPanel);
        if (UIManager.Instance.GetOpenedWindow<UIMainController>() is { } home)
        {
            home.CloseWindowWithinUIMgr(true);
            reward.When(true, UIChapterSelectController.Open);
        }
    }

    public static void ShowNoNetwork() => PopWindowBuilder.Pop(PopName.CommonDialogPanel, new CommonPanelData
    {
        title = "&key.UI_NO_INTERNET_Title",
        message = LocaleConfigManager.Instance.GetLocalizedStringWithFormat("&key.UI_NO_INTERNET_Msg_Code", "fail"),
        displayCloseBtn = false,
        okBtnName = "&key.UI_NETWORK_Button_Retry",
        cancelBtnName = "&key.UI_NETWORK_Button_Cancel",
    });

    /// <summary>Only shows them; the player gets nothing.</summary>
    public static void ShowGoods() =>
        PopWindowBuilder.Pop(PopName.AddGoodsPanel, Array.ConvertAll(Goods, static id => AddGoodData.Announce(id, 100)));

    public static void ShowGoodsAtHome()
    {
        if (UIManager.Instance.GetOpenedWindow<UIMainController>() is { mIsOpen: true })
        {
            ShowGoods();
        }
    }

    /// <summary>Covers the screen for as long as a slow server would.</summary>
    public static void Wait()
    {
        WaitingManager.Instance.OpenWindow(5);
        DebugButtonController.Instance.StartRoutine(EndWait());
    }

    /// <summary>One comes soon, one while the window has been out of sight for a while.</summary>
    public static void Notify()
    {
        NotificationHelper.Schedule(1000, TimeSpan.FromSeconds(5), "5秒通知");
        NotificationHelper.Schedule(1001, TimeSpan.FromMinutes(1), "1分钟通知");
    }

    private static IEnumerator<Wait> EndWait()
    {
        yield return Ostrel.Routines.Wait.RealSeconds(10);
        WaitingManager.Instance.CloseWindow();
    }
}
