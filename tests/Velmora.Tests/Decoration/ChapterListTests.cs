using System.Numerics;
using Ostrel.Hosting;
using Ostrel.Input;
using Ostrel.Scenes;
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
        Assert.DoesNotContain(GetPhotos(), static photo => photo.Node.IsActive);

        var task = Global.GetRoomTasks(Kitchen).First(task => TaskManager.GetTriggerState(Kitchen, task.id) == RoomTaskState.Available);
        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Cash, 99);
        Assert.True(GlobalData.Instance.taskManager.CheckFinishStatus(TriggerBehaviour.PutInt, Kitchen, task.id, Global.GetStyles(task.id).Last().id, 1));
        Show();
        game.Game.Run(1);
        var photo = Assert.Single(GetPhotos(), static photo => photo.Node.IsActive);
        Assert.Same(Card(Kitchen), photo.Node.Parent!.Parent!.Parent);
        Assert.Equal(1, photo.Alpha);
        string name = Global.GetStyles(task.id).Last().Room_Item_Style_Mod_Res;
        var model = new RoomFiles("1002_kitchen").LoadFurniture(name)!.Build(RoomFiles.LoadSurfaces()!, Matrix4x4.Identity);
        var piece = photo.Diorama!.Pieces.Single(lit => lit.Piece.Name == name[..name.LastIndexOf('_')]).Piece;
        Assert.Equal(model.Corners.Length, piece.Geometry.Corners.Length);
        Assert.Equal(last, KnownRoom.Instance.Enter(last)!.ChapterID);
        Assert.Empty(game.Game.Host.Errors);

        static List<RoomPhoto> GetPhotos() => Window.GetAll<RoomPhoto>();
    }

    private static void Show() => UIChapterSelectController.Open();

    private static Scenode Card(int chapter) => Window.Find($"ChapterScrollView/ChapterGrid/{chapter}");
}
