using System.Numerics;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Positions;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Decoration.ChapterList;
using Velmora.Decoration.Chapters;
using Velmora.Decoration.Greetings;
using Velmora.Decoration.Home;
using Velmora.Decoration.Rooms;
using Velmora.Decoration.Story;
using Velmora.Economy.Letters;
using Velmora.Economy.Shop;
using Velmora.Economy.Wallet;
using Velmora.Events.Activities;
using Velmora.Events.ChestChallenge;
using Velmora.Events.Levels;
using Velmora.Events.MedalPass;
using Velmora.Events.WinStreak;
using Velmora.Tests.AppShell;
using Velmora.Tests.ClientCore.Storage;
using Velmora.Tests.Events;

namespace Velmora.Tests.Decoration;

public sealed class HomeScreenTests : IDisposable
{
    private const int LivingRoom = 1001;
    private const int Sofa = 100401;

    private readonly WindowGame game = new();

    public HomeScreenTests()
    {
        Saves.Load();
        Global.SetInitData();
    }

    private static Scenode Home => UIManager.Instance.GetOpenedWindow<UIMainController>()!.Node;

    private static Scenode Picker => Home.Find("Bottom/SpriteSelect/SelectUI");

    public void Dispose() => game.Dispose();

    /// <summary>He has just heard at the title that there is one, and the server isn't asked again so soon.</summary>
    [Fact]
    public void ALetterThatIsKnownCanBeOpenedAtOnce()
    {
        StorageManager.Instance.GetStorage<StorageDeco>().CommonData.HaveUpgradeRewardMail = true;
        Enter(LivingRoom);
        Assert.True(Home.Find("TitleBar/BtnEmail").IsActive);
    }

    /// <summary>
    /// In the very frame in which the window gets another shape, a click on a bubble means its spot; in each room, with all that can be
    /// bought there at once on the way to its end.
    /// </summary>
    [Theory]
    [InlineData(1001)]
    [InlineData(1002)]
    [InlineData(1003)]
    [InlineData(1004)]
    [InlineData(1005)]
    [InlineData(1006)]
    [InlineData(1007)]
    [InlineData(1008)]
    public void EveryBubbleCanBeTappedInEveryWindow(int chapter)
    {
        Enter(chapter);
        int tapped = 0;
        var home = Home.Get<UIMainController>();
        var bubbles = Home.Get<SpotBubbles>("PlaceBtnClone");
        bubbles.Tapped.Clear();
        bubbles.Tapped.Add(spot => tapped = spot);
        GlobalData.Instance.taskManager.Screen = null;
        for (int left = TaskManager.GetRoomTaskCount(chapter); left > 0; left--)
        {
            var open = Global.GetRoomTasks(chapter).Where(task => TaskManager.GetTriggerState(chapter, task.id) == RoomTaskState.Available).ToList();
            open.ForEach(task => home.CreateActiveTriggerIcon(task, 0));
            game.Game.Run(1);
            foreach (var (width, height) in ((int, int)[])[(750, 1334), (1600, 900), (750, 1050), (900, 900), (1467, 1100), (600, 1300), (2100, 900)])
            {
                (game.Game.Host.Window.Width, game.Game.Host.Window.Height) = (width, height);
                game.Game.Frame();
                foreach (var task in open)
                {
                    game.Click(bubbles.Node.Find($"{task.id}/PlaceBg"));
                    Assert.True(tapped == task.id, $"{width} x {height}: a click on {task.id} means {tapped}.");
                    tapped = 0;

                    // Else the next click might be the second half of a double click.
                    game.Game.Run(.5);
                }
            }

            MUserInfoManager.Instance.SetGoodsCount(GoodsId.Cash, 99);
            Assert.True(GlobalData.Instance.taskManager.CheckFinishStatus(TriggerBehaviour.PutInt, chapter, open[0].id, Global.GetStyles(open[0].id).First().id, 1));
            home.DestroyTriggerIcon(open[0].id);
        }
    }

    /// <summary>What can't be paid leads to a level; what stood there before is back, and the bubble, too.</summary>
    [Fact]
    public void WhoLacksCashIsLedToALevel()
    {
        Enter(LivingRoom);
        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Cash, 0);
        game.Click(Home.Find($"PlaceBtnClone/{Sofa}/PlaceBg"));
        game.Game.Run(.5);
        game.Click(Picker.Find("Board/BtnSure"));
        game.Game.Run(.5);

        Assert.Contains("GameNocashPanel", WindowGame.Shown);
        Assert.False(Picker.IsActive);
        Assert.NotNull(Home.TryFind($"PlaceBtnClone/{Sofa}"));
        game.Click(PopName.GameNocashPanel, "BaseBoard/PlayButton");
        game.Game.Run(.5);
        Assert.Contains("GameStartPanel", WindowGame.Shown);
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>For as long as he is there, and also after he has furnished something.</summary>
    [Fact]
    public void WhoComesInReadsWhatIsSaidOfTheRoom()
    {
        Enter(LivingRoom);
        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Cash, 9);
        game.Click(Home.Find($"PlaceBtnClone/{Sofa}/PlaceBg"));
        game.Game.Run(.5);
        game.Click(Picker.Find("Board/BtnSure"));
        game.Game.Run(8);
        var sign = Home.Find("Bottom/SpriteSelect/MsgUI");
        Assert.Equal(("Room_Name_1004", "Room_Des_1004"), (sign.Get<Label>("MsgTitle").Text, sign.Get<Label>("MsgTxt").Text));
    }

    /// <summary>Meanwhile the choice is on its way out, and what usually stands there comes back after the talk, however soon that is ended.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void SomebodySpeaksAtOnceOfNewFurniture(double time)
    {
        Enter(LivingRoom);
        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Cash, 9);
        game.Click(Home.Find($"PlaceBtnClone/{Sofa}/PlaceBg"));
        game.Game.Run(.5);
        game.Click(Picker.Find("Board/BtnSure"));
        var sign = Home.Find("Bottom/SpriteSelect/MsgUI");
        Assert.Equal((true, true, false), (Home.GetAll<TalkBox>()[0].Line != null, Picker.IsActive, sign.IsActive));
        game.Game.Run(time);
        game.Press(Key.Escape);
        game.Game.Run(.5);
        Assert.Equal((false, true), (Picker.IsActive, sign.IsActive));
    }

    /// <summary>The back key gives up the choice, and only then asks about the game.</summary>
    [Fact]
    public void TheBackKeyEndsTheChoice()
    {
        Enter(LivingRoom);
        game.Click(Home.Find($"PlaceBtnClone/{Sofa}/PlaceBg"));
        game.Game.Run(.5);
        Assert.True(Picker.IsActive);

        game.Press(Key.Escape);
        game.Game.Run(.5);
        Assert.False(Picker.IsActive);
        Assert.DoesNotContain("GameExitGamePanel", WindowGame.Shown);

        game.Press(Key.Escape);
        Assert.Contains("GameExitGamePanel", WindowGame.Shown);
    }

    /// <summary>Whatever he does meanwhile, the player sees all of it before he can put it away.</summary>
    [Fact]
    public void ThePlanUnrollsToItsEnd()
    {
        Enter(LivingRoom);
        game.Click(Home.Find("Bottom/SpriteSelect/MsgUI/BtnBluePrint"));
        var plan = Home.GetAll<BluePrint>()[0].Node;
        game.Game.Run(.3);
        game.Click(plan);
        game.Press(Key.Escape);
        game.Game.Run(2);
        Assert.True(plan.IsActive);
        game.Click(plan);
        game.Game.Run(2);
        Assert.False(plan.IsActive);
    }

    /// <summary>Two lists of letters have come, and the player has looked at the other rooms before he had time for what they announce.</summary>
    [Fact]
    public void ALetterThatOpensByItselfWaitsAndDoesSoOnce()
    {
        Enter(LivingRoom);
        var mail = Home.Get<HomeMail>();
        MailModel.Instance.MailPopup.Call("welcome");
        MailModel.Instance.MailPopup.Call("welcome");
        Home.SetActive(false);
        Home.SetActive(true);

        Assert.NotNull(mail.TryGetLetter());
        Assert.Null(mail.TryGetLetter());
    }

    /// <summary>Where there is space for the whole room beside the styles, none of it is hidden, and then neither by who speaks of what is new.</summary>
    [Theory]
    [InlineData(1600, 900)]
    [InlineData(1600, 1000)]
    public void TheRoomStandsBesideItsStyles(int width, int height)
    {
        (game.Game.Host.Window.Width, game.Game.Host.Window.Height) = (width, height);
        Enter(LivingRoom);
        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Cash, 9);
        game.Click(Home.Find($"PlaceBtnClone/{Sofa}/PlaceBg"));
        game.Game.Run(.5);
        CheckRoomBeside(Picker);

        game.Click(Picker.Find("Board/BtnSure"));
        game.Game.Run(3);
        CheckRoomBeside(Home.GetAll<TalkBox>()[0].Node.Find("Stand/Content"));

        static void CheckRoomBeside(Scenode panel)
        {
            var room = Home.Get<RoomView>("Room");
            Assert.InRange(room.ToWorld(new Vector3(0, 0, 4)).X, GetLeft(Home), 0);
            Assert.InRange(room.ToWorld(new Vector3(4, 0, 0)).X, 0, GetLeft(panel));
        }

        static float GetLeft(Scenode node) => node.Rect.ToWorld(new Vector3(node.Rect.Rect.Corner, 0)).X;
    }

    /// <summary>Only a finished room can be shown to friends, and the studio learns how many do that.</summary>
    [Fact]
    public void AFinishedRoomCanBeShared()
    {
        var reports = new LedgerBI();
        TessalyCommon.Instance.SetInstances(reports);
        Enter(LivingRoom);
        Assert.False(Home.Find("Bottom/BtnShare").IsActive);

        Global.DebugSetChapterFinished(LivingRoom);
        GameBase.Instance.SwitchScene(GameBase.Scenes.Home);
        game.Game.RunUntil(static () => !GameBase.Instance.IsSwitching && UIManager.Instance.GetOpenedWindow<UIMainController>() != null);
        game.Game.Run(.5);
        game.Click(Home.Find("Bottom/BtnShare"));
        Assert.Equal(
            ["ShareBtnShow 1004", "ShareBtnClicked 1004 room"],
            reports.Positions.Where(static pos => pos.m_Pos is TessalyPos.ShareBtnShow or TessalyPos.ShareBtnClicked)
                .Select(static pos => string.Join(' ', [pos.m_Pos, .. pos.m_Params ?? []])));
    }

    /// <summary>Only if the player stops it himself: it ends, too, when he has been elsewhere.</summary>
    [Fact]
    public void AStoppedTourIsReported()
    {
        var reports = new LedgerBI();
        TessalyCommon.Instance.SetInstances(reports);
        Enter(LivingRoom);
        var tour = Home.Get<Button>("Bottom/SpriteSelect/MsgUI/BtnShowHouse");
        tour.Click();
        game.Game.Run(1);
        game.Game.Game.SetAway(true);
        game.Game.Game.SetAway(false);
        game.Game.Run(1);
        Assert.DoesNotContain(reports.Positions, static pos => pos.m_Pos == TessalyPos.RoomTourEnd);

        tour.Click();
        game.Game.Run(1);
        game.Press(Key.Escape);
        game.Game.Run(1);
        Assert.Single(reports.Positions, static pos => pos.m_Pos == TessalyPos.RoomTourEnd);
    }

    /// <summary>Each time that the player sees it anew: when he comes home, has opened the last chest, gets new ones at midnight, and comes back to the game.</summary>
    [Fact]
    public void TheButtonOfTheChestsIsReported()
    {
        var reports = new LedgerBI();
        TessalyCommon.Instance.SetInstances(reports);
        MUserInfoManager.Instance.SetLevel(StoreManager.Instance.getLastGameConfig()!.levelMax + 1);
        var chests = GameTreasureMgr.Instance;
        chests.startTreasureTask();
        chests.SetTreasureLevel(chests.TotalLevelCount());
        chests.m_TreasureInfo.SetCollected(1, true);
        chests.m_TreasureInfo.SetCollected(2, true);
        Enter(LivingRoom);
        Home.Get<Button>("Bottom/SpriteSelect/MsgUI/BtnChest").Click();
        game.Game.Run(4);
        game.Press(Key.Escape);
        game.Game.Run(1);
        game.Game.Host.Clock.Advance(TimeSpan.FromDays(1));
        game.Game.Run(.1);
        game.Game.Game.SetAway(true);
        game.Game.Game.SetAway(false);
        game.Game.Run(.1);
        var icon = (OpsEventAction.ShowIcon, 1, "room");
        Assert.Equal(
            [icon with { Item2 = 0 }, (OpsEventAction.PopMain, 0, "room"), (OpsEventAction.ClaimReward, 0, "3"), icon, icon, icon],
            reports.Events);
    }

    /// <summary>The window of the chests opens by itself only if the game has not been closed since.</summary>
    [Fact]
    public void AnEarnedChestShowsAtHome()
    {
        var chests = GameTreasureMgr.Instance;
        MUserInfoManager.Instance.SetLevel(StoreManager.Instance.getLastGameConfig()!.levelMax + 1);
        chests.startTreasureTask();
        chests.m_TreasureInfo.isShowRedPoint = true;
        List<bool> shown = [];
        chests.IsTreasureMode = true;
        for (int wins = 1; wins <= chests.GetNeededWins(1); wins++)
        {
            EventGame.PlayLevel(LevelResult.Won);
            shown.Add(!chests.m_TreasureInfo.isShowRedPoint);
        }

        Assert.Equal([false, false, false, false, true], shown);
        (chests.IsTreasureMode, chests.HasNews) = (false, false);
        Enter(LivingRoom);
        var button = Home.Find("Bottom/SpriteSelect/MsgUI/BtnChest");
        Assert.DoesNotContain(nameof(PopName.GameOpenChestPanel), WindowGame.Shown);
        Assert.True(button.Find("Dot").IsActive);
        button.Get<Button>().Click();
        game.Game.Run(3);
        Assert.Contains(nameof(PopName.GameChestRewardPanel), WindowGame.Shown);
        Assert.False(button.Find("Dot").IsActiveSelf);
    }

    /// <summary>Whenever the player opens it.</summary>
    [Fact]
    public void ThePackShowsTheSameTimeAsItsButton()
    {
        StarterPackUtils.ShouldShowStarterPackButton();
        Enter(LivingRoom);
        game.Game.Run(.5);
        game.Click(Home.Find("TitleBar/BtnBundlePack"));
        var pack = UIManager.Instance.GetOpenedWindow<GameBundlePackPanelController>()!.Node;
        for (int frame = 0; frame < 70; frame++)
        {
            game.Game.Frame();
            Assert.Equal(Home.Get<Label>("TitleBar/BtnBundlePack/Time/TimeValue").Text, pack.Get<Label>("Time/TimeText").Text);
        }
    }

    /// <summary>The server knows the next run of a streak before the player has heard of this one's end.</summary>
    [Fact]
    public void TheButtonOfAnEndedEventSaysSo()
    {
        Enter(LivingRoom);
        var streak = WinStreekMgr.Instance;
        Offer("1", TimeSpan.Zero);
        streak.m_WinStreekInfo.IsShowOpenPanel = true;
        streak.ActiveWinStreek();
        Assert.Contains(':', Read());
        Offer("2", TimeSpan.FromDays(3));
        streak.NoShowEndManualEndId = "1";
        Assert.Equal("Finished", Read());
        streak.NoteEndShown();
        game.Game.Run(.1);
        Assert.False(Home.Find("TitleBar/BtnWinStreek").IsActive);

        void Offer(string id, TimeSpan start) => streak.SetAcitivityConfigs([CreateRun(EActivityType.OPS_EVENT_TYPE_WIN_STREAK, id, start)]);

        string Read()
        {
            game.Game.Run(.1);
            return Home.Get<Label>("TitleBar/BtnWinStreek/Time/TimeValue").Text;
        }
    }

    /// <summary>Also to who has no medals in it, but he has to ask.</summary>
    [Fact]
    public void TheButtonOfAnEndedPassSaysSo()
    {
        Enter(LivingRoom);
        OneTimePassMgr.Instance.SetAcitivityConfigs([CreateRun(EActivityType.OPS_EVENT_TYPE_ONE_TIME_PASS, "1", TimeSpan.FromDays(-3))]);
        TessalyPopup.Instance.CheckEvents();
        game.Game.Run(2);
        Assert.Equal(("Finished", Global.HomeWindow), (Home.Get<Label>("TitleBar/BtnOnePass/Time/TimeValue").Text, WindowGame.Shown));
        Home.Get<Button>("TitleBar/BtnOnePass").Click();
        game.Game.Run(.5);
        game.Press(Key.Escape);
        game.Game.Run(.5);
        Assert.False(Home.Find("TitleBar/BtnOnePass").IsActive);
    }

    /// <summary>What has begun meanwhile waits until he is at home, where he had been before.</summary>
    [Fact]
    public void WhoComesBackToTheListOfChaptersOnlySeesThat()
    {
        Enter(LivingRoom);
        Home.Get<UIMainController>().CloseWindowWithinUIMgr(destroy: false);
        UIChapterSelectController.Open();
        WinStreekMgr.Instance.SetAcitivityConfigs([CreateRun(EActivityType.OPS_EVENT_TYPE_WIN_STREAK, "1", TimeSpan.Zero)]);
        game.Game.Game.SetAway(true);
        game.Game.Game.SetAway(false);
        game.Game.Run(4);
        Assert.Equal("UIChapterSelect", WindowGame.Shown);
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>Two days of an event for everybody.</summary>
    private static ActivityServerConfig CreateRun(EActivityType type, string id, TimeSpan start)
    {
        var run = EventGame.CreateActivity(type, id, start, TimeSpan.FromDays(2), """{"playerMinLevel": 1}""");
        return new ActivityServerConfig { ActivityId = id, ActivityType = run.ActivityType, StartTime = run.StartTime, EndTime = run.EndTime, Config = run.Config };
    }

    /// <summary>Goes to a room in which all has been said so far.</summary>
    private void Enter(int chapter)
    {
        LocalDataBaseMamager.Instance.SaveMainTaskData(chapter, ChapterState.PLAY_STATE_PLAYING);
        LocalDataBaseMamager.Instance.SetMainTaskDialogueState(chapter);
        foreach (var step in TableManager.Instance.GetTable<TableGuide>())
        {
            LocalDataBaseMamager.Instance.SetGuideData($"{step.id}");
        }

        GlobalData.Instance.LastChapter = chapter;
        GameBase.Instance.SwitchScene(GameBase.Scenes.Home);
        game.Game.RunUntil(static () => UIManager.Instance.GetOpenedWindow<UIMainController>() != null && !GameBase.Instance.IsSwitching);
        game.Game.Run(1.5);
    }
}
