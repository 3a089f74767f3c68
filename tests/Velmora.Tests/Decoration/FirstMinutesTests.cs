using Ostrel.Hosting;
using Ostrel.Scenes;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Windows;
using Velmora.Decoration.ChapterList;
using Velmora.Decoration.Chapters;
using Velmora.Decoration.Home;
using Velmora.Economy.Wallet;
using Velmora.Level.Rules;
using Velmora.Level.Session;
using Velmora.Tests.AppShell;
using Velmora.Tests.ClientCore.Storage;

namespace Velmora.Tests.Decoration;

public sealed class FirstMinutesTests : IDisposable
{
    private readonly WindowGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>The list of chapters, the talk, the plan, the sofa, its styles and the tick: each frame leads to the next, up to the play button and into the level.</summary>
    [Fact]
    public void ANewPlayerIsLedToTheFirstLevel()
    {
        Saves.Load();
        GameBase.Instance.SwitchScene(GameBase.Scenes.Home);
        game.Game.RunUntil(static () => UIManager.Instance.GetOpenedWindow<UIChapterSelectController>() != null && !GameBase.Instance.IsSwitching);
        Skip();
        ClickFramed(UIManager.Instance.GetOpenedWindow<UIChapterSelectController>()!.Node.Find("ChapterScrollView/ChapterGrid/1001"));
        game.Game.RunUntil(static () => UIManager.Instance.GetOpenedWindow<UIMainController>()?.Node.GetAll<Velmora.Decoration.Story.TalkBox>().Exists(static box => box.Line != null) == true);
        var home = UIManager.Instance.GetOpenedWindow<UIMainController>()!.Node;
        Skip();
        ClickFramed(home.Find("Bottom/SpriteSelect/MsgUI/BtnBluePrint"));
        game.Game.Run(1.5);
        Skip();
        game.Game.Run(1.5);
        ClickFramed(home.Find("PlaceBtnClone/100401/PlaceBg"));
        ClickFramed(home.GetAll<Ostrel.UI.Button>().Find(static button => button.Node.Name.EndsWith(",10040102", StringComparison.Ordinal))!.Node);
        ClickFramed(home.GetAll<Ostrel.UI.Button>().Find(static button => button.Node.Name == "BtnSure")!.Node);
        game.Game.Run(1);
        Skip();
        Assert.Equal(RoomTaskState.Finished, TaskManager.GetTriggerState(1001, 100401));
        ClickFramed(home.Find("Bottom/SpriteSelect/MsgUI/BtnGotoMatch3"));
        game.Game.Run(.5);
        game.Click(PopName.GameStartPanel, "PlayButton");
        game.Game.RunUntil(static () => SessionInfo.current is { rule: { } rule } && rule.GetMode() == PlayingMode.Wait);
        Assert.Equal((1, 4), (SessionInfo.current.level, MUserInfoManager.Instance.GetEnergys()));
        Assert.Empty(game.Game.Host.Errors);
    }

    private void Skip()
    {
        game.Game.Run(.5);
        game.Press(Key.Escape);
        game.Game.Run(.5);
    }

    private void ClickFramed(Scenode control)
    {
        game.Game.Run(.5);
        Assert.Contains("UINewPlayerGuide", WindowGame.Shown);
        game.Click(control);
        game.Game.Run(.5);
    }
}
