using Ostrel.Hosting;
using Ostrel.Scenes;
using Velmora.AppShell.Windows;
using Velmora.Decoration.Chapters;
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
        var list = Show();
        game.Game.Run(.5);
        if (!hasHeard)
        {
            game.Press(Key.Escape);
            game.Game.Run(.5);
        }

        Assert.Equal("UIChapterSelect UINewPlayerGuide", WindowGame.Shown);
        game.Click(Card(LivingRoom));
        Assert.Equal(LivingRoom, list.Answer);
        Assert.True(LocalDataBaseMamager.Instance.IsGuideFinished("9999"));
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>What is unlocked stays so, whether or not the player watches; what is locked only says why.</summary>
    [Fact]
    public void OnlyOpenChaptersCanBeEntered()
    {
        Global.DebugSetChapterFinished(LivingRoom);
        GlobalData.Instance.LastChapter = LivingRoom;
        var list = Show();
        Assert.Equal(ChapterState.PLAY_STATE_PLAYING, LocalDataBaseMamager.Instance.GetMainTaskState(Kitchen));
        game.Game.Run(4);
        Assert.False(Card(Kitchen).Find("ChapterState/Locked").IsActive);
        game.Click(Card(1003));
        Assert.False(list.IsOver);
        game.Click(Card(Kitchen));
        Assert.Equal(Kitchen, list.Answer);
        Assert.Empty(game.Game.Host.Errors);
    }

    private static Showing Show() => UIManager.Instance.OpenWindow("UIChapterSelect", UIWindowType.Normal);

    private static Scenode Card(int chapter) => Window.Find($"ChapterScrollView/ChapterGrid/{chapter}");
}
