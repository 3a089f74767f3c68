using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.DebugTools.TestTables;
using Velmora.Decoration.ChapterList;
using Velmora.Decoration.Chapters;
using Velmora.Decoration.Home;
using Velmora.Decoration.Story;
using Velmora.Economy.Lives;
using Velmora.Economy.Wallet;
using Velmora.StartUp;
using Velmora.Tests.AppShell;
using Velmora.Tests.ClientCore.Storage;

namespace Velmora.Tests.Decoration;

/// <summary>From the last piece of a room to the first talk in the next one.</summary>
public sealed class ChapterEndTests : IDisposable
{
    private const int LivingRoom = 1001;
    private const int Kitchen = 1002;
    private const int FirstTalkInTheKitchen = 8200001;

    private readonly WindowGame game = new();

    private static TableRoomTask LastTask => Global.GetRoomTasks(LivingRoom).Last();

    /// <summary>What the player is busy with.</summary>
    private static string Stage =>
        UIManager.Instance.GetOpenedWindow<UIMainController>()?.Node.GetAll<TalkBox>().Select(static box => box.Line).OfType<TableDialogue>().FirstOrDefault() is { } line
            ? $"talk {line.id}"
            : WindowGame.Shown.Split(' ')[^1];

    public void Dispose() => game.Dispose();

    /// <summary>Whether the player watches or is in a hurry, and wherever the game is killed: what the room brings is there, once.</summary>
    /// <param name="haste">0 for who sees everything, 1 for who skips it, 2 for who does so with double clicks.</param>
    /// <param name="killedAt">What the player is busy with when the game is killed, or how that begins; empty if it isn't.</param>
    /// <param name="isElsewhere">Whether he goes on at another machine, which has nothing but his saved game.</param>
    [Theory]
    [InlineData(0, "")]
    [InlineData(1, "")]
    [InlineData(2, "")]
    [InlineData(1, "UIMain")]
    [InlineData(1, "talk")]
    [InlineData(1, "UIShowHousePanel")]
    [InlineData(1, "talk 8400005")]
    [InlineData(1, "GameRoomFinishPanel")]
    [InlineData(1, "UIChapterSelect")]
    [InlineData(1, "UIMain", true)]
    [InlineData(1, "talk 8400005", true)]
    [InlineData(1, "GameRoomFinishPanel", true)]
    public void ARoomLeadsToTheNextOne(int haste, string killedAt, bool isElsewhere = false)
    {
        Saves.Load();
        FurnishAllButOne();
        GoHome();
        var (coins, cash) = (MUserInfoManager.Instance.GetCoins(), MUserInfoManager.Instance.GetCashs());
        BuyLast();
        var seen = new List<string>();
        for (string stage = Stage; stage != $"talk {FirstTalkInTheKitchen}"; stage = Stage)
        {
            seen.Add(stage);
            Assert.True(seen.Count < 300, string.Join(", ", seen.Distinct()));
            if (killedAt.Length > 0 && stage.StartsWith(killedAt, StringComparison.Ordinal))
            {
                killedAt = "";
                game.Game.Restart();
                _ = isElsewhere ? Saves.Move() : Saves.Load();
                VelmoraGame.Prepare();
                GoHome();
            }
            else
            {
                GoOn(stage, haste);
                game.Game.Run(.2);
            }
        }

        Assert.Equal("", killedAt);
        Assert.Equal(1, LocalDataBaseMamager.Instance.GetMainTaskDialogueState(Kitchen));
        Assert.Equal((coins + 50, cash + 4 - Price), (MUserInfoManager.Instance.GetCoins(), MUserInfoManager.Instance.GetCashs()));
        Assert.InRange(MLifeManager.Instance.RemainInfiniteSecond, 1, 900);
        Assert.Equal(0, ChapterReward.Due);
        Assert.Empty(game.Game.Host.Errors);
    }

    [Fact]
    public void WhoMinimisesTheGameMissesNothingOfTheTour()
    {
        Saves.Load();
        FurnishAllButOne();
        GoHome();
        BuyLast();
        game.SkipTalk();
        game.Game.RunUntil(static () => Stage == "UIShowHousePanel");
        game.Game.Game.SetAway(true);
        game.Game.Game.SetAway(false);
        game.Game.Run(1);
        Assert.Equal("UIShowHousePanel", Stage);
    }

    /// <summary>The rest is the player's all the same, and the way on is open.</summary>
    [Fact]
    public void WhatCannotBeReadOfARewardIsLeftOut()
    {
        TestConfigFolder.CheckTestConfigDir();
        TestConfigFolder.Write("maintask.json", TestConfigFolder.Read("maintask.json").Replace("\"1,50\"", "\"1,5O\"", StringComparison.Ordinal));
        Saves.Load();
        Global.SetInitData();
        ChapterReward.SetDue(LivingRoom);
        var (coins, cash) = (MUserInfoManager.Instance.GetCoins(), MUserInfoManager.Instance.GetCashs());
        PopWindowBuilder.Pop(PopName.GameRoomFinishPanel, LivingRoom);
        game.Game.Run(5);
#if !DEBUG
        coins += 50; // Players' builds don't read that folder.
#endif
        Assert.Equal((coins, cash + 4, 0), (MUserInfoManager.Instance.GetCoins(), MUserInfoManager.Instance.GetCashs(), ChapterReward.Due));
        Assert.True(UIManager.Instance.GetOpenedWindow<GameRoomFinishPanelController>()!.Node.Get<Button>("content1/ContinueButton/GreenImage").IsInteractable);
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>He has finished it with a newer version of the game, and goes on with this one.</summary>
    [Fact]
    public void TheRewardOfAnUnknownRoomWaits()
    {
        const int roomOfALaterVersion = 1999;
        Saves.Load();
        FurnishAllButOne();
        ChapterReward.SetDue(roomOfALaterVersion);
        GoHome();
        Assert.Equal("UIMain", Stage);
        game.Game.RestartAndLoad();
        Assert.Equal(roomOfALaterVersion, GlobalData.Instance.storageDeco.TaskData.RewardDue);
        Assert.Empty(game.Game.Host.Errors);
    }

    private static int Price => TableManager.Instance.GetTableByID<TableRoomItem>(LastTask.id)!.Room_Item_Coupon_Price;

    private static void FurnishAllButOne()
    {
        Global.SetInitData();
        var deco = GlobalData.Instance.storageDeco;
        deco.CommonData.HasFirstLead = 1;
        deco.GuideData.IsFinished = "9999;9998;9997;9996;9995;10000";
        var room = LocalDataBaseMamager.Instance.TryGet(LivingRoom)!;
        room.IsDialogueShow = 1;
        foreach (var task in room.ListRoomTask)
        {
            (task.TaskState, task.TaskSpriteID) = task.RoomTaskID == LastTask.id ? (RoomTaskState.Available, 0) : (RoomTaskState.Finished, task.RoomTaskID * 100 + 1);
        }

        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Cash, 20);
    }

    private void GoHome()
    {
        GameBase.Instance.SwitchScene(GameBase.Scenes.Home);
        game.Game.RunUntil(static () => SceneLoader.Active.Name == "DeclationStart" && !GameBase.Instance.IsSwitching);
        game.Game.Run(.5);
    }

    private void BuyLast()
    {
        var home = UIManager.Instance.GetOpenedWindow<UIMainController>()!.Node;
        game.Click(home.Find($"PlaceBtnClone/{LastTask.id}/PlaceBg"));
        game.Game.Run(.5);
        var confirm = home.Find("Bottom/SpriteSelect/SelectUI/Board/BtnSure");
        game.Click(confirm);
        game.Click(confirm);
    }

    private void GoOn(string stage, int haste)
    {
        if (stage == "UIChapterSelect")
        {
            game.Game.Run(haste > 0 ? .1 : 5);
            var card = UIManager.Instance.GetOpenedWindow<UIChapterSelectController>()!.Node.Find($"ChapterScrollView/ChapterGrid/{Kitchen}");
            for (int clicks = 0; clicks < Math.Max(haste, 1); clicks++)
            {
                game.Click(card);
            }

            game.Game.RunUntil(static () => !GameBase.Instance.IsSwitching);
        }
        else if (stage == "GameRoomFinishPanel")
        {
            game.Game.Run(4);
            game.Click(PopName.GameRoomFinishPanel, "content1/ContinueButton/GreenImage");
            game.Game.RunUntil(() => Stage != stage);
        }
        else if (haste > 0 && stage != "UIMain")
        {
            for (int presses = 0; presses < (stage == "GameExitGamePanel" ? 1 : haste); presses++)
            {
                game.Press(Key.Escape);
            }
        }
        else if (stage.StartsWith("talk", StringComparison.Ordinal))
        {
            game.Click(UIManager.Instance.GetOpenedWindow<UIMainController>()!.Node.GetAll<TalkBox>()[0].Node);
        }
    }
}
