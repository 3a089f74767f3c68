/*
 * Plays the guide of the first minutes, from the list of chapters through the first sofa to a
 * running level, and checks that leaving or stray keys don't break it off. The first test starts
 * from a new save and follows the frames with ClickFramed, skipping the talks in between. The
 * others start in the room: they load a save, mark the first talk as done and call Return, which
 * writes the finished guides and switches home. Meanwhile Eye looks at the ways out in each frame
 * of the first test's furnishing, as a check at the end would miss a short flicker.
 */
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.BackKey;
using Velmora.AppShell.Dialogs;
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
    /// <summary>The cross of the furniture's window, and the way into the shop.</summary>
    private static readonly string[] WaysOut = ["Bottom/SpriteSelect/SelectUI/Board/BtnCloseSelect", "TitleBar/Diamond/Add"];

    private readonly WindowGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>The list of chapters, the talk, the plan, the sofa, its styles and the tick: each frame leads to the next, up to the play button and into the level.</summary>
    [Fact]
    public void ANewPlayerIsLedToTheFirstLevel()
    {
        Saves.Load();
        GameBase.Instance.SwitchScene(GameBase.Scenes.Home);
        // Waits for both, as the window can be there while the scene switch is still running.
        game.Game.RunUntil(static () => UIManager.Instance.GetOpenedWindow<UIChapterSelectController>() != null && !GameBase.Instance.IsSwitching);
        game.SkipTalk();
        game.ClickFramed(UIManager.Instance.GetOpenedWindow<UIChapterSelectController>()!.Node.Find("ChapterScrollView/ChapterGrid/1001"));
        // The room opens before anybody speaks; SkipTalk needs a line that is on show.
        game.Game.RunUntil(static () => UIManager.Instance.GetOpenedWindow<UIMainController>()?.Node.GetAll<Velmora.Decoration.Story.TalkBox>().Exists(static box => box.Line != null) == true);
        var home = UIManager.Instance.GetOpenedWindow<UIMainController>()!.Node;
        game.SkipTalk();
        var eye = new Eye(home);
        // From here on it runs with each frame, so it sees the whole way from the plan to the
        // bought sofa.
        RunningGame.Current.AddModule(eye);
        game.ClickFramed(home.Find("Bottom/SpriteSelect/MsgUI/BtnBluePrint"));
        game.Game.Run(1.5);
        game.SkipTalk();
        game.Game.Run(1.5);
        game.ClickFramed(home.Find("PlaceBtnClone/100401/PlaceBg"));
        // Hidden completely while the guide leads through the furniture, so the player can neither
        // close the window nor wander into the shop.
        Assert.Equal([0, 0], GetWaysOut(home));
        var sure = home.GetAll<Button>().Find(static button => button.Node.Name == "BtnSure")!.Node;
        game.ClickFramed(sure);
        // The first tick doesn't buy yet: the sofa is still available until a style is chosen and
        // ticked as well.
        Assert.Equal(RoomTaskState.Available, TaskManager.GetTriggerState(1001, 100401));
        // Styles are named with a comma before their id, here 100401 * 100 + 2. The comma keeps a
        // longer id with the same ending from matching.
        game.ClickFramed(home.GetAll<Button>().Find(static button => button.Node.Name.EndsWith(",10040102", StringComparison.Ordinal))!.Node);
        game.ClickFramed(sure);
        game.SkipTalk();
        Assert.Equal(RoomTaskState.Finished, TaskManager.GetTriggerState(1001, 100401));
        // Both ways out are back in full once the sofa stands.
        Assert.Equal([1, 1], GetWaysOut(home));
        Assert.Empty(eye.Flickers);
        game.ClickFramed(home.Find("Bottom/SpriteSelect/MsgUI/BtnGotoMatch3"));
        game.Game.Run(.5);
        game.Click(PopName.GameStartPanel, "PlayButton");
        // A session can exist before its rule does, so both are asked for; Wait means that the
        // board is ready for the player's move.
        game.Game.RunUntil(static () => SessionInfo.current is { rule: { } rule } && rule.GetMode() == PlayingMode.Wait);
        Assert.Equal((1, 4), (SessionInfo.current.level, MUserInfoManager.Instance.GetEnergys()));
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>After the first style, and again after the first sofa, which an older game may have let him buy without the frame.</summary>
    [Fact]
    public void WhoeverLeavesInBetweenIsLedOn()
    {
        Saves.Load();
        Global.SetInitData();
        // Marks the room's opening talk as done, so that the guide begins with the furniture at
        // once.
        LocalDataBaseMamager.Instance.SetMainTaskDialogueState(1001);
        var home = Return();
        game.ClickFramed(home.Find("PlaceBtnClone/100401/PlaceBg"));
        // With these guides finished a single tick buys the sofa, unlike in the first test, where
        // a style comes in between.
        game.ClickFramed(home.Find("Bottom/SpriteSelect/SelectUI/Board/BtnSure"));
        Assert.Equal(RoomTaskState.Finished, TaskManager.GetTriggerState(1001, 100401));
        // Return writes the same four guides again, so anything the purchase added to them is
        // forgotten while the sofa stays. The frame has to find the play button from the state of
        // the room.
        game.ClickFramed(Return().Find("Bottom/SpriteSelect/MsgUI/BtnGotoMatch3"));
    }

    /// <summary>After the talk about the first sofa he presses the key once more, or reads what has come by itself. The guide still shows him how it goes on.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NothingComesBetweenHimAndTheGuide(bool hasNews)
    {
        Saves.Load();
        Global.SetInitData();
        LocalDataBaseMamager.Instance.SetMainTaskDialogueState(1001);
        var home = Return();
        game.ClickFramed(home.Find("PlaceBtnClone/100401/PlaceBg"));
        game.ClickFramed(home.Find("Bottom/SpriteSelect/SelectUI/Board/BtnSure"));
        // Skips the talk that follows the purchase; the press further down is the one too many.
        game.Press(Key.Escape);
        game.Game.Run(.1);
        if (hasNews)
        {
            PopWindowBuilder.Pop(PopName.CommonDialogPanel, new CommonPanelData());
            game.Game.Run(1.5);
            Assert.Equal("UIMain UINewPlayerGuide CommonDialogPanel", WindowGame.Shown);
        }

        // With news this closes the dialog, without it there is nothing left to close. Either way
        // the guide must stay, and no question about leaving the game may come up.
        game.Press(Key.Escape);
        game.Game.Run(1);
        Assert.Equal("UIMain UINewPlayerGuide", WindowGame.Shown);
        game.ClickFramed(home.Find("Bottom/SpriteSelect/MsgUI/BtnGotoMatch3"));
        Assert.Contains(nameof(PopName.GameStartPanel), WindowGame.Shown);
        // The back key must not stay blocked once the guide has led him to the start panel.
        Assert.False(BackEventManager.ForbidenExit);
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>
    /// In the order of WaysOut: the cross first, then the shop.
    /// </summary>
    private static float[] GetWaysOut(Scenode home) => [.. WaysOut.Select(way => home.Get<UiGroup>(way).Opacity)];

    private Scenode Return()
    {
        // Replaces the whole list, so guides finished since the last call are open again.
        GlobalData.Instance.storageDeco.GuideData.IsFinished = "9999;9998;9997;9996";
        GlobalData.Instance.LastChapter = 1001;
        GameBase.Instance.SwitchScene(GameBase.Scenes.Home);
        // Lets the switch get under way before the condition is tested; on a second call the
        // window of the room he leaves could otherwise meet it.
        game.Game.Run(.1);
        game.Game.RunUntil(static () => !GameBase.Instance.IsSwitching && UIManager.Instance.GetOpenedWindow<UIMainController>() != null);
        return UIManager.Instance.GetOpenedWindow<UIMainController>()!.Node;
    }

    /// <summary>Sees which ways out come or go before the player's eyes.</summary>
    private sealed class Eye(Scenode home) : IFrameModule
    {
        /// <summary>
        /// A set, so a fade over many frames is reported once for each way out.
        /// </summary>
        public HashSet<string> Flickers { get; } = [];

        public int Order => 0;

        /// <summary>
        /// Fully hidden and fully visible are both fine; anything between, such as .5 for a single
        /// frame, counts as a flicker. Inactive nodes are passed over, as nobody sees them.
        /// </summary>
        public void Frame() => Flickers.UnionWith(WaysOut.Where(way => home.Find(way).IsActive && home.Get<UiGroup>(way).Opacity is > 0 and < 1));
    }
}
