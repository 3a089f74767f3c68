/*
 * Tests the list of chapters: whom it guides or asks, which cards let the player in, how they fit
 * the window, and when the game starts there. The constructor loads a save and sets up the chapter
 * data; a test then writes progress into the shared singletons, and opens the list afterwards,
 * mostly with Show, because the list is built from that progress. Cards are found by chapter id,
 * and outcomes are read from the names of the open windows and from GameBase and GlobalData. The
 * waits are part of what is tested, since unlocking and the question afterwards take time.
 */
using System.Numerics;
using Ostrel.Hosting;
using Ostrel.Input;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Windows;
using Velmora.Decoration.ChapterList;
using Velmora.Decoration.Chapters;
using Velmora.Economy.Wallet;
using Velmora.Tests.AppShell;
using Velmora.Tests.ClientCore.Storage;

namespace Velmora.Tests.Decoration;

public sealed class ChapterListTests : IDisposable
{
    private const int LivingRoom = 1001;
    private const int Kitchen = 1002;
    private const int Barn = 1008;

    private readonly WindowGame game = new();

    public ChapterListTests()
    {
        Saves.Load();
        Global.SetInitData();
    }

    /// <summary>
    /// Can be used once the list is open; before that there is no window to take the node from.
    /// </summary>
    private static Scenode Window => UIManager.Instance.GetUIWindow<UIWindow>("UIChapterSelect")!.Node;

    public void Dispose() => game.Dispose();

    /// <summary>A talk, then the frame around the first card; also for those who left in between.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ANewPlayerIsLedIntoTheFirstRoom(bool hasHeard)
    {
        // 1 means the talk has been heard, so the guide's frame must come without it.
        GlobalData.Instance.storageDeco.CommonData.HasFirstLead = hasHeard ? 1 : 0;
        Show();
        game.Game.Run(.5);
        if (!hasHeard)
        {
            game.Press(Key.Escape);
            game.Game.Run(.5);
        }

        Assert.Equal("UIChapterSelect UINewPlayerGuide", WindowGame.Shown);
        game.Click(Card(LivingRoom));
        // Both are set by the click itself, so the test needn't wait for the room to load.
        Assert.Equal((true, LivingRoom), (GameBase.Instance.IsLeaving, GlobalData.Instance.LastChapter));
        // The guide is finished on the way out, not on arrival; whoever quits while the room loads
        // isn't led again.
        Assert.True(LocalDataBaseMamager.Instance.IsGuideFinished("9999"));
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>While one is unlocked the player only looks on; what is locked only says why.</summary>
    [Fact]
    public void OnlyOpenChaptersCanBeEntered()
    {
        Global.DebugSetChapterFinished(LivingRoom);
        GlobalData.Instance.LastChapter = LivingRoom;
        Show();
        // The saved state is ahead of the picture: the kitchen counts as open before its lock has
        // gone from the card.
        Assert.Equal(ChapterState.PLAY_STATE_PLAYING, LocalDataBaseMamager.Instance.GetMainTaskState(Kitchen));
        game.Game.Run(1);
        // One second in, the unlocking still runs. The living room is finished and could be
        // entered, yet neither the click nor the back key may have an effect now.
        game.Click(Card(LivingRoom));
        game.Press(Key.Escape);
        Assert.Equal("UIChapterSelect", WindowGame.Shown);
        game.Game.Run(3);
        // Four seconds after opening, the lock is gone and cards take clicks again.
        Assert.False(Card(Kitchen).Find("ChapterState/Locked").IsActive);
        // The room after the kitchen is still locked, so a click on it must not start a scene
        // switch.
        game.Click(Card(1003));
        Assert.False(GameBase.Instance.IsLeaving);
        game.Click(Card(Kitchen));
        Assert.Equal((true, Kitchen), (GameBase.Instance.IsLeaving, GlobalData.Instance.LastChapter));
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>A wide window shows all rooms at once; a tall one begins with all of the room that is being furnished.</summary>
    [Theory]
    [InlineData(750, 1334, false)]
    [InlineData(1280, 1024, true)]
    [InlineData(1280, 720, true)]
    [InlineData(2560, 1080, true)]
    public void RoomsHangBelowTheTitle(int width, int height, bool isWall)
    {
        (game.Game.Host.Window.Width, game.Game.Host.Window.Height) = (width, height);
        // Makes the kitchen the room being furnished, the one a tall window must show completely.
        Global.DebugSetChapterFinished(LivingRoom);
        GlobalData.Instance.LastChapter = LivingRoom;
        Show();
        game.Game.Run(4);
        // The lower edge of the title bar's button; y grows upwards, so a card hangs below it if
        // its upper edge isn't higher.
        float title = GetCorners(Window.Find("TopBar/BtnActitityChapterOnlyOne")).Start.Y;
        // Wide windows are checked for all chapters, the tall one for the kitchen alone, as its
        // other cards may lie outside until the player scrolls.
        foreach (var chapter in GlobalData.Instance.ListTableMainTask.Where(chapter => isWall || chapter.id == Kitchen))
        {
            var (start, end) = GetCorners(Card(chapter.id));
            Assert.True(start.X >= 0 && start.Y >= 0 && end.X <= width && end.Y <= title, $"{chapter.id}: {start} to {end}");
        }

        // Pixels, from the left lower corner.
        static (Vector2 Start, Vector2 End) GetCorners(Scenode node)
        {
            // The rectangle is local to its node, so both corners go through world space to the
            // screen before they are compared with the window's size.
            var rect = node.Rect.Rect;
            return (UiView.ToScreen(node.Transform.ToWorld(new Vector3(rect.Corner, 0))), UiView.ToScreen(node.Transform.ToWorld(new Vector3(rect.End, 0))));
        }
    }

    /// <summary>Furnished or not, and also behind a lock. Nobody waits where no room is yet.</summary>
    [Fact]
    public void SomebodyWaitsInEachRoom()
    {
        Show();
        var people = GlobalData.Instance.ListTableMainTask.Select(static chapter => Card(chapter.id).Get<Image>("ChapterMsgUI/chapter01/npc"));
        // Compares two rows of yes and no in table order: somebody with a picture and an active
        // node, except at the id that marks a room not there yet.
        Assert.Equal(GlobalData.Instance.ListTableMainTask.Select(static chapter => chapter.id != Global.UNINITILIZE_ROOM_ID), people.Select(static person => person.Sprite != null && person.Node.IsActive));
    }

    /// <summary>Once he has seen the next room. After the last one none is unlocked, and nobody asks him.</summary>
    [Theory]
    [InlineData(LivingRoom, "UIChapterSelect GameConnectFBPanel")]
    [InlineData(Barn, "UIChapterSelect")]
    public void WhoHasFinishedARoomIsAskedInTheList(int finished, string shown)
    {
        MUserInfoManager.Instance.SetLevel(20);
        Global.DebugSetChapterFinished(finished);
        (GlobalData.Instance.storageDeco.CommonData.HasFirstLead, GlobalData.Instance.storageDeco.GuideData.IsFinished) = (1, "9999");
        GlobalData.Instance.LastChapter = finished;
        Show();
        game.Game.Run(3);
        // Checked halfway: a question that came too early, over the unlocking, would fail here
        // even if the end were right.
        Assert.Equal("UIChapterSelect", WindowGame.Shown);
        game.Game.Run(3);
        Assert.Equal(shown, WindowGame.Shown);
    }

    /// <summary>He chooses there which room he wants to see again.</summary>
    [Fact]
    public void WhoHasFinishedAllRoomsStartsInTheList()
    {
        Global.DebugSetChapterFinished(Barn);
        (GlobalData.Instance.storageDeco.CommonData.HasFirstLead, GlobalData.Instance.storageDeco.GuideData.IsFinished) = (1, "9999");
        // Goes through the scene switch and not through Show, since the choice between room and
        // list is made there.
        GameBase.Instance.SwitchScene(GameBase.Scenes.Home);
        game.Game.RunUntil(static () => !GameBase.Instance.IsSwitching);
        Assert.Equal("UIChapterSelect", WindowGame.Shown);
    }

    /// <summary>The way back into the room is the button.</summary>
    [Fact]
    public void TheBackKeyAsksAboutTheGame()
    {
        Global.DebugSetChapterFinished(LivingRoom);
        GlobalData.Instance.LastChapter = LivingRoom;
        Show();
        // Pressed right after opening. A second later, during the unlocking, the same key does
        // nothing, as OnlyOpenChaptersCanBeEntered shows.
        game.Press(Key.Escape);
        Assert.Equal("UIChapterSelect GameExitGamePanel", WindowGame.Shown);
    }

    private static void Show() => UIChapterSelectController.Open();

    private static Scenode Card(int chapter) => Window.Find($"ChapterScrollView/ChapterGrid/{chapter}");
}
