/*
 * Buys furniture through `TaskManager.CheckFinishStatus` and checks what that does to the wallet,
 * the saved room states and the screen. The test class is itself the screen: its callbacks write
 * words into `_heard`, so that a test can compare which calls came and in what order. The
 * constructor loads the initial data and registers the screen with the shared `GlobalData`
 * instance. Several tests change the save directly and call `Global.SetInitData` again, which
 * plays the part of a later start of the game.
 */
using Velmora.AppShell.Positions;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Decoration.Chapters;
using Velmora.Economy.Wallet;
using Velmora.Events.Levels;
using Velmora.Tests.Events;

namespace Velmora.Tests.Decoration;

public sealed class FurnishingTests : IDisposable, IFurnishingScreen
{
    private const int LivingRoom = 1001;
    private const int Kitchen = 1002;
    private const int Sofa = 100401;

    /// <summary>
    /// Made by the field initializer, so the game exists before the constructor body loads any data
    /// into it.
    /// </summary>
    private readonly EventGame _game = new();
    private readonly List<string> _heard = [];

    public FurnishingTests()
    {
        Global.SetInitData();
        Tasks.Screen = this;
    }

    /// <summary>
    /// Looked up at each use, so no test holds on to a manager from before a restart.
    /// </summary>
    private static TaskManager Tasks => GlobalData.Instance.taskManager;

    private static LocalDataBaseMamager Saved => LocalDataBaseMamager.Instance;

    public void Dispose() => _game.Dispose();

    /// <summary>Everybody begins with the same, once, in the first room with one spot to furnish.</summary>
    [Fact]
    public void ANewPlayerBeginsOnce()
    {
        var start = TableManager.Instance.GetTableByID<TableNewUser>(1)!;
        // The second round runs after a restart on the same save; a start gift that was paid twice
        // would show in the wallet.
        for (int visit = 0; visit < 2; visit++)
        {
            Assert.Equal((start.cash, start.coin), (EventGame.Wallet.GetCashs(), EventGame.Wallet.GetCoins()));
            Assert.Equal(LivingRoom, Saved.GetNowMainTaskID());
            Assert.Equal([Sofa], Saved.GetNowRoomActiveTaskCount());
            Assert.All(GlobalData.Instance.ListTableMainTask.Skip(1), static chapter => Assert.Equal(0, Saved.GetMainTaskState(chapter.id)));
            _game.Restart();
            Global.SetInitData();
        }
    }

    [Theory]
    [InlineData(-1, false)]
    [InlineData(0, true)]
    [InlineData(5, true)]
    public void OnlyWhoHasThePriceCanBuy(int more, bool isBought)
    {
        int price = TableManager.Instance.GetTableByID<TableRoomItem>(Sofa)!.Room_Item_Coupon_Price;
        // Sets the balance outright, so the start gift plays no part: -1 is one short, 0 leaves an
        // empty wallet, 5 leaves 5.
        EventGame.Wallet.SetGoodsCount(GoodsId.Cash, price + more);

        Assert.Equal(isBought, Buy(LivingRoom, Sofa, 2));

        Assert.Equal(isBought ? more : price + more, EventGame.Wallet.GetCashs());
        Assert.Equal(isBought ? RoomTaskState.Finished : RoomTaskState.Available, TaskManager.GetTriggerState(LivingRoom, Sofa));
        // A purchase updates the bar, removes the bubble, opens the spots that follow, numbered
        // from 0, then starts the talk and closes the choice. Lack of cash only closes it, with a
        // reset.
        string[] expected = isBought
            ? ["bar", $"gone {Sofa}", "open 100404 0", "open 100405 1", "talk 1400001", "close False"]
            : ["close True"];
        Assert.Equal(expected, _heard);
    }

    /// <summary>What stands can be changed as often as one likes, also without any money; what is locked can't be bought.</summary>
    [Fact]
    public void AnotherStyleIsFree()
    {
        // Paid from the start gift. Emptying the wallet and `_heard` afterwards leaves only the
        // changes of style to be judged.
        Buy(LivingRoom, Sofa, 1);
        EventGame.Wallet.SetGoodsCount(GoodsId.Cash, 0);
        _heard.Clear();

        Assert.True(Buy(LivingRoom, Sofa, 3));
        Assert.True(Buy(LivingRoom, Sofa, 2));
        // A locked spot is refused without a word to the screen, unlike a lack of cash, which
        // would add "close True" below.
        Assert.False(Buy(LivingRoom, 100402, 1));

        Assert.Equal((Sofa * 100) + 2, TaskManager.GetRoomTaskData(LivingRoom, Sofa)!.TaskSpriteID);
        // Two, not three: the first purchase is no change.
        Assert.Equal(2, GlobalData.Instance.storageDeco.CommonData.ItemChangeTime[$"{Sofa}"]);
        Assert.Equal(["talk 0", "close False", "talk 0", "close False"], _heard);
    }

    /// <summary>Whichever way a player goes, each room can be finished, and leads to the next.</summary>
    [Fact]
    public void AllRoomsCanBeFurnishedOneAfterAnother()
    {
        var chapters = GlobalData.Instance.ListTableMainTask;
        // The fixed seed gives the same order of purchases in each run, so a failure can be
        // repeated.
        var random = new Random(7);
        // The entry with `UNINITILIZE_ROOM_ID` closes the list and is no room; stopping there
        // keeps `chapters[i + 1]` within range.
        for (int i = 0; chapters[i].id != Global.UNINITILIZE_ROOM_ID; i++)
        {
            int chapter = chapters[i].id;
            // Finishing a room only sets the next one to `PLAY_STATE_OTHER`, so the test has to
            // start each room itself.
            Saved.SaveMainTaskData(chapter, ChapterState.PLAY_STATE_PLAYING);
            while (TaskManager.GetRoomTaskCount(chapter) > 0)
            {
                // Despite its name this returns the ids of the open spots, not their number.
                var open = Saved.GetNowRoomActiveTaskCount();
                EventGame.Wallet.SetGoodsCount(GoodsId.Cash, 99);
                Assert.True(Buy(chapter, open[random.Next(open.Count)], 1 + random.Next(3)));
            }

            Assert.Equal(0, TaskManager.GetRoomTaskCount(chapter));
            Assert.Equal(ChapterState.PLAY_STATE_FINISH, Saved.GetMainTaskState(chapter));
            Assert.Equal(i + 1, StorageManager.Instance.GetStorage<StorageTessalyCommonProtect>().MaxChapter);
            Assert.Equal(chapter, ChapterReward.Due);
            int next = chapters[i + 1].id;
            // After the last room comes only the closing entry, whose state has to stay 0.
            Assert.Equal(next == Global.UNINITILIZE_ROOM_ID ? 0 : ChapterState.PLAY_STATE_OTHER, Saved.GetMainTaskState(next));
        }

        Assert.Equal(8, _heard.Count(static word => word == "finished"));
    }

    /// <summary>Whoever wins each level once can buy all furniture, up to the last piece of the last room.</summary>
    [Fact]
    public void TheLevelsPayForAllRooms()
    {
        int lastLevel = TableManager.Instance.GetTableByID<TableGame>(0)!.levelMax;
        foreach (var chapter in GlobalData.Instance.ListTableMainTask.Where(static chapter => chapter.id != Global.UNINITILIZE_ROOM_ID))
        {
            Saved.SaveMainTaskData(chapter.id, ChapterState.PLAY_STATE_PLAYING);
            while (TaskManager.GetRoomTaskCount(chapter.id) > 0)
            {
                int spot = Saved.GetNowRoomActiveTaskCount()[0];
                while (EventGame.Wallet.GetCashs() < TableManager.Instance.GetTableByID<TableRoomItem>(spot)!.Room_Item_Coupon_Price)
                {
                    // Ends the loop with a clear message once the levels run out before the price
                    // is reached.
                    Assert.True(EventGame.Wallet.GetLevel() <= lastLevel, $"No level is left to pay for {spot}.");
                    EventGame.PlayLevel(LevelResult.Won);
                }

                Assert.True(Buy(chapter.id, spot, 1));
            }

            string[] rewards = [chapter.Task_Rewards_1, chapter.Task_Rewards_2, chapter.Task_Rewards_3];
            // A reward is a goods id and an amount with a comma between. An empty one splits into
            // a single empty part and is dropped before its amount would be read.
            int cash = rewards.Select(static reward => reward.Split(',')).Where(static reward => reward[0] == $"{GoodsId.Cash}").Sum(static reward => int.Parse(reward[1]));
            // Credited by hand, so that the reward of one room helps to pay for the next.
            EventGame.Wallet.AddCash(cash, TessalyPos.CreateGot);
        }
    }

    /// <summary>An update takes a piece away and brings another, on which others follow. A room that has been begun is finished by what there is now.</summary>
    [Fact]
    public void AnUpdateChangesWhatIsToBeFurnished()
    {
        const int brought = 100404;
        EventGame.Wallet.SetGoodsCount(GoodsId.Cash, 99);
        Assert.True(Buy(LivingRoom, Sofa, 1));
        // The list inside the save, not a copy: what is removed or added here is what
        // `SetInitData` then finds.
        var saved = Saved.TryGet(LivingRoom)!.ListRoomTask;
        saved.RemoveAll(static task => task.RoomTaskID == brought);
        // Known only to the save, as a piece that the update has taken away.
        saved.Add(new StorageRoomTask { RoomTaskID = 100499, TaskState = RoomTaskState.Available });

        Global.SetInitData();
        // Starts at 1 for the sofa; the total must match the current table, so 100499 may not be
        // among the purchases.
        int bought = 1;
        for (; TaskManager.GetRoomTaskCount(LivingRoom) > 0; bought++)
        {
            EventGame.Wallet.SetGoodsCount(GoodsId.Cash, 99);
            Assert.True(Buy(LivingRoom, Saved.GetNowRoomActiveTaskCount()[0], 1));
        }

        Assert.Equal(Global.GetRoomTasks(LivingRoom).Count(), bought);
        Assert.Equal((ChapterState.PLAY_STATE_FINISH, LivingRoom), (Saved.GetMainTaskState(LivingRoom), ChapterReward.Due));
        Assert.Single(_heard, "finished");

        // What comes to a room that is done can be bought, too, and ends it no second time.
        saved.RemoveAll(static task => task.RoomTaskID == brought);
        Saved.SaveMainTaskData(Kitchen, ChapterState.PLAY_STATE_PLAYING);
        Global.SetInitData();
        EventGame.Wallet.SetGoodsCount(GoodsId.Cash, 99);
        Assert.True(Buy(LivingRoom, brought, 1));
        Assert.Single(_heard, "finished");
        // Finishing the living room again would have put the kitchen back to `PLAY_STATE_OTHER`.
        Assert.Equal(ChapterState.PLAY_STATE_PLAYING, Saved.GetMainTaskState(Kitchen));
    }

    /// <summary>An update brings a room for those who had finished all.</summary>
    [Fact]
    public void ANewRoomCanBeUnlockedByWhoHasFinishedTheOthers()
    {
        Global.DebugSetChapterFinished(LivingRoom);
        Assert.Equal(ChapterState.PLAY_STATE_OTHER, Saved.GetMainTaskState(Kitchen));
        // Takes back the unlocking, as if the kitchen had not existed when the living room was
        // finished.
        Saved.SaveMainTaskData(Kitchen, ChapterState.PLAY_STATE_INIT);

        Global.SetInitData();

        Assert.Equal(Kitchen, Saved.GetCanUnLockChapterID());
    }

    /// <summary>The guide of the first minutes goes on where it can begin anew, and ends.</summary>
    [Theory]
    [InlineData("", 9999)]
    [InlineData("9999", 9998)]
    [InlineData("9999;9998", 9997)]
    [InlineData("9999;9998;9997", 9997)]
    [InlineData("9999;9998;9997;9996", 9997)]
    [InlineData("9999;9998;9997;9996;9995", 10000)]
    public void TheGuideGoesOn(string done, int next)
    {
        GlobalData.Instance.storageDeco.GuideData.IsFinished = done;

        // 9997 to 9995 count as one stretch: with 9996 done but 9995 not, the guide returns to
        // 9997. Once 9995 is done, 10000 follows.
        Assert.Equal(next, Global.WillShowGuideID(LivingRoom));
    }

    void IFurnishingScreen.SetTitleBarData() => _heard.Add("bar");

    void IFurnishingScreen.DestroyTriggerIcon(int triggerID) => _heard.Add($"gone {triggerID}");

    void IFurnishingScreen.CreateActiveTriggerIcon(TableRoomTask task, int index) => _heard.Add($"open {task.id} {index}");

    /// <summary>
    /// A notice that the room is finished, not a question, whatever the name suggests.
    /// </summary>
    void IFurnishingScreen.IsChapterFinish() => _heard.Add("finished");

    void IFurnishingScreen.TaskFinishShowDialogueUI(int dialogueID) => _heard.Add($"talk {dialogueID}");

    void IFurnishingScreen.BtnCloseSelectClick(bool needReset) => _heard.Add($"close {needReset}");

    /// <summary>
    /// A style's id is its spot's id times 100 plus its number: spot 100401 in style 2 is 10040102.
    /// Returns whether the choice was accepted.
    /// </summary>
    private static bool Buy(int chapter, int spot, int style) =>
        Tasks.CheckFinishStatus(TriggerBehaviour.PutInt, chapter, spot, (spot * 100) + style, decisionTimes: 1);
}
