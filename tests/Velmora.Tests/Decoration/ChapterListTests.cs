using System.Numerics;
using Ostrel.Dioramas;
using Ostrel.Hosting;
using Ostrel.Input;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Windows;
using Velmora.Decoration.ChapterList;
using Velmora.Decoration.Chapters;
using Velmora.Decoration.Home;
using Velmora.Decoration.Rooms;
using Velmora.Economy.Wallet;
using Velmora.Tests.AppShell;
using Velmora.Tests.ClientCore.Storage;

namespace Velmora.Tests.Decoration;

public sealed class ChapterListTests : IDisposable
{
    private const int LivingRoom = 1001;
    private const int Kitchen = 1002;
    private const int Bedroom = 1003;
    private const int Barn = 1008;

    private readonly WindowGame game = new();

    public ChapterListTests()
    {
        Saves.Load();
        Global.SetInitData();
    }

    private static Scenode Window => UIManager.Instance.GetUIWindow<UIWindow>("UIChapterSelect")!.Node;

    public void Dispose() => game.Dispose();

    /// <summary>A talk, then the frame around the first card; also for those who left in between.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ANewPlayerIsLedIntoTheFirstRoom(bool hasHeard)
    {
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
        Assert.Equal((true, LivingRoom), (GameBase.Instance.IsLeaving, GlobalData.Instance.LastChapter));
        Assert.True(LocalDataBaseMamager.Instance.IsGuideFinished("9999"));
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>What is unlocked stays so, whether or not the player watches; what is locked only says why.</summary>
    [Fact]
    public void OnlyOpenChaptersCanBeEntered()
    {
        Global.DebugSetChapterFinished(LivingRoom);
        GlobalData.Instance.LastChapter = LivingRoom;
        Show();
        Assert.Equal(ChapterState.PLAY_STATE_PLAYING, LocalDataBaseMamager.Instance.GetMainTaskState(Kitchen));
        game.Game.Run(4);
        Assert.False(Card(Kitchen).Find("ChapterState/Locked").IsActive);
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
        Global.DebugSetChapterFinished(LivingRoom);
        GlobalData.Instance.LastChapter = LivingRoom;
        Show();
        game.Game.Run(4);
        float title = GetCorners(Window.Find("TopBar/BtnActitityChapterOnlyOne")).Start.Y;
        foreach (var chapter in GlobalData.Instance.ListTableMainTask.Where(chapter => isWall || chapter.id == Kitchen))
        {
            var (start, end) = GetCorners(Card(chapter.id));
            Assert.True(start.X >= 0 && start.Y >= 0 && end.X <= width && end.Y <= title, $"{chapter.id}: {start} to {end}");
        }

        // Pixels, from the left lower corner.
        static (Vector2 Start, Vector2 End) GetCorners(Scenode node)
        {
            var rect = node.Rect.Rect;
            return (UiView.ToScreen(node.Transform.ToWorld(new Vector3(rect.Corner, 0))), UiView.ToScreen(node.Transform.ToWorld(new Vector3(rect.End, 0))));
        }
    }

    /// <summary>The room that is being furnished, whether or not the player comes from there. Without furniture the ready-made picture is right.</summary>
    [Theory]
    [InlineData(LivingRoom)]
    [InlineData(Kitchen)]
    public void ACardShowsWhatThePlayerHasFurnished(int last)
    {
        Global.DebugSetChapterFinished(LivingRoom);
        LocalDataBaseMamager.Instance.SaveMainTaskData(Kitchen, ChapterState.PLAY_STATE_PLAYING);
        GlobalData.Instance.LastChapter = last;
        KnownRoom.Instance.Enter(last);
        Show();
        game.Game.Run(1);
        Assert.Empty(GetPhotos());

        var task = Global.GetRoomTasks(Kitchen).First(task => TaskManager.GetTriggerState(Kitchen, task.id) == RoomTaskState.Available);
        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Cash, 99);
        Assert.True(GlobalData.Instance.taskManager.CheckFinishStatus(TriggerBehaviour.PutInt, Kitchen, task.id, Global.GetStyles(task.id).Last().id, 1));
        Show();
        var darkroom = Window.Get<Darkroom>("Darkroom");
        game.Game.RunUntil(() => darkroom.Diorama?.IsReady == true);
        string name = Global.GetStyles(task.id).Last().Room_Item_Style_Mod_Res;
        var model = new RoomFiles("1002_kitchen").LoadFurniture(name)!.Build(RoomFiles.LoadSurfaces()!, Matrix4x4.Identity);
        var piece = darkroom.Diorama!.Pieces.Single(lit => lit.Piece.Name == name[..name.LastIndexOf('_')]).Piece;
        Assert.Equal(model.Corners.Length, piece.Geometry.Corners.Length);
        game.Game.Run(1);
        Assert.Equal((Kitchen, 1), Assert.Single(GetPhotos()));
        Assert.Equal(last, KnownRoom.Instance.Enter(last)!.ChapterID);
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>A photo is kept for the next visits, until something in its room is exchanged.</summary>
    [Fact]
    public void FinishedRoomsLookOnTheirCardsAsThePlayerHasLeftThem()
    {
        Global.DebugSetChapterFinished(Bedroom);
        Restyle(LivingRoom, 1);
        Restyle(Bedroom, 2);
        Assert.Equal([(LivingRoom, 1), (Bedroom, 1)], Open(out int made));
        Assert.Equal(2, made);
        Assert.Equal([(LivingRoom, 1), (Bedroom, 1)], Open(out made));
        Assert.Equal(0, made);
        Restyle(LivingRoom, 2);
        Restyle(Bedroom, 0);
        Assert.Equal([(LivingRoom, 1)], Open(out made));
        Assert.Equal(1, made);
        Assert.Empty(game.Game.Host.Errors);

        static void Restyle(int chapter, int style)
        {
            int spot = Global.GetRoomTasks(chapter).First().id;
            TaskManager.GetRoomTaskData(chapter, spot)!.TaskSpriteID = Global.GetStyles(spot).ElementAt(style).id;
        }

        List<(int Chapter, float Opacity)> Open(out int made)
        {
            Show();
            var rooms = new HashSet<Diorama>();
            for (int i = 0; i < 90; i++)
            {
                game.Game.Frame();
                rooms.UnionWith(Window.Get<Darkroom>("Darkroom").Diorama is { } room ? [room] : []);
            }

            made = rooms.Count;
            return GetPhotos();
        }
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
        game.Press(Key.Escape);
        Assert.Equal("UIChapterSelect GameExitGamePanel", WindowGame.Shown);
    }

    /// <summary>The cards that show photos, and how far each of those has faded in.</summary>
    private static List<(int Chapter, float Opacity)> GetPhotos() =>
    [
        .. Window.GetAll<ChapterCard>()
            .Select(static card => (card.ChapterID, Photo: card.Node.Get<Image>("ChapterMsgUI/chapter01/Photo")))
            .Where(static card => card.Photo.Node.IsActive)
            .Select(static card => (card.ChapterID, card.Photo.Alpha)),
    ];

    private static void Show() => UIChapterSelectController.Open();

    private static Scenode Card(int chapter) => Window.Find($"ChapterScrollView/ChapterGrid/{chapter}");
}
