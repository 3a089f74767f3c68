/*
 * Puts the player one task before the end of the living room, lets him finish it and judges
 * whether the reward is paid exactly once. Begin writes the saved state and notes the balances.
 * GoOn switches to the home scene, completes the last task if it is still open, then clicks and
 * skips until the list of chapters is there, yielding after each step of waiting. IsPaidOnce
 * relies on the balances from Begin.
 */
using System.Globalization;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.Decoration.ChapterList;
using Velmora.Decoration.Chapters;
using Velmora.Decoration.Home;
using Velmora.Decoration.Story;
using Velmora.Economy.Lives;
using Velmora.Economy.Wallet;
using Velmora.Tests.Events;

namespace Velmora.Benchmarks;

/// <summary>The reward for a room, from its last piece of furniture to the list of chapters. The player skips whatever he can.</summary>
internal sealed class RoomEnd : DebtToPlayer
{
    private const int LivingRoom = 1001;
    private const int UnlimitedLives = 900;

    private int coins;
    private int cash;

    /// <summary>
    /// Coins and cash have to match exactly, so a reward paid twice, 100 coins instead of 50, fails
    /// just like a missing one. Lives run down with time, hence a range.
    /// </summary>
    public override bool IsPaidOnce =>
        MUserInfoManager.Instance.GetCoins() == coins + 50
        && MUserInfoManager.Instance.GetCashs() == cash + 4
        && MLifeManager.Instance.RemainInfiniteSecond is > 0 and <= UnlimitedLives;

    private static TableRoomTask LastTask => Global.GetRoomTasks(LivingRoom).Last();

    /// <summary>
    /// True while a popup is on top or a talk box in the main window has a line, which are the
    /// things Escape is pressed for.
    /// </summary>
    private static bool IsTold => UIManager.Instance.hasPopupShowTop()
        || UIManager.Instance.GetOpenedWindow<UIMainController>()?.Node.GetAll<TalkBox>().Exists(static box => box.Line != null) == true;

    public override void Begin(EventGame game)
    {
        Global.SetInitData();
        var deco = GlobalData.Instance.storageDeco;
        deco.CommonData.HasFirstLead = 1;
        // Marks each guide step as done, so that no guide gets in the way of the course.
        foreach (var step in TableManager.Instance.GetTable<TableGuide>())
        {
            LocalDataBaseMamager.Instance.SetGuideData(step.id.ToString(CultureInfo.InvariantCulture));
        }

        var room = LocalDataBaseMamager.Instance.TryGet(LivingRoom)!;
        room.IsDialogueShow = 1;
        // Only the last task stays open, without a picture. The others are finished in their first
        // style: task 12 would get picture 1201.
        foreach (var task in room.ListRoomTask)
        {
            (task.TaskState, task.TaskSpriteID) = task.RoomTaskID == LastTask.id ? (RoomTaskState.Available, 0) : (RoomTaskState.Finished, task.RoomTaskID * 100 + 1);
        }

        // The player owns exactly the price of the last piece. The cash noted below is therefore
        // 0, not the price: the check holds only when the price has been spent and 4 have come in.
        int price = TableManager.Instance.GetTableByID<TableRoomItem>(LastTask.id)!.Room_Item_Coupon_Price;
        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Cash, price);
        (coins, cash) = (MUserInfoManager.Instance.GetCoins(), 0);
    }

    public override IEnumerable<bool> GoOn(EventGame game)
    {
        GameBase.Instance.SwitchScene(GameBase.Scenes.Home);
        // The scene may be active while the switch is still going on, so both have to be waited
        // for.
        while (SceneLoader.Active.Name != TessalyCommonConst.LobbySceneName || GameBase.Instance.IsSwitching)
        {
            yield return true;
        }

        // With no task left, the piece is not placed a second time.
        if (TaskManager.GetRoomTaskCount(LivingRoom) > 0)
        {
            GlobalData.Instance.taskManager.CheckFinishStatus(TriggerBehaviour.PutInt, LivingRoom, LastTask.id, Global.GetStyles(LastTask.id).First().id, 1);
        }

        for (int frame = 1; UIManager.Instance.GetOpenedWindow<UIChapterSelectController>() == null; frame++)
        {
            // The reward window is asked for first, because it is left by its button and not by
            // Escape. Acting only each twelfth frame gives windows time to react.
            if (frame % 12 == 0 && UIManager.Instance.GetOpenedWindow<GameRoomFinishPanelController>() is { } reward)
            {
                reward.Node.Get<Button>("content1/ContinueButton/GreenImage").Click();
            }
            else if (frame % 12 == 0 && IsTold)
            {
                game.Game.Host.Window.Press(Key.Escape);
            }

            yield return true;
        }
    }
}
