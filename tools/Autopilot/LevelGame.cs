using System.Globalization;
using Ostrel.Drawing;
using Ostrel.Resources;
using Ostrel.Scenes;
using Ostrel.UI;
using Ostrel.Windowless;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.Board.Designs;
using Velmora.Board.Play;
using Velmora.Board.View;
using Velmora.ClientCore.Geometry;
using Velmora.Decoration.Home;
using Velmora.Economy.Lives;
using Velmora.Economy.Wallet;
using Velmora.Level.Display;
using Velmora.Level.Guide;
using Velmora.Level.Loading;
using Velmora.Level.Rules;
using Velmora.Level.Session;
using Velmora.Level.Taps;
using Velmora.StartUp;

namespace Autopilot;

/// <summary>A level in its own scene, as the player sees it, and his hand.</summary>
public sealed class LevelGame : IDisposable
{
    /// <param name="createDesign">The level.</param>
    /// <param name="width">Of the window.</param>
    /// <param name="height">Of the window.</param>
    /// <param name="graphics">Draws it, if anything does.</param>
    /// <param name="teaches">Whether the player is still shown how to play; else all cells take his taps from the beginning.</param>
    public LevelGame(Func<LevelDesign> createDesign, int width = 750, int height = 1334, IGraphics? graphics = null, bool teaches = false)
    {
        Game = new WindowlessGame(ContentLocation.Find(), graphics: graphics);
        (Game.Host.Window.Width, Game.Host.Window.Height) = (width, height);
        PageSupply.SwitchOff();
        VelmoraGame.Prepare();
        GameInit.RunAtOnce();

        GuideManager.Instance.hideGuide = !teaches;
        // Whoever comes from home has some.
        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Life, MLife.LifeMaxCount);
        LevelsManager.Instance.StartLevel(createDesign());
        WaitForMove();
    }

    public WindowlessGame Game { get; }

    public static int Moves => int.Parse(LevelStart.main.levelTop.moveCount.Text, CultureInfo.CurrentCulture);

    public static string Title => LevelStart.main.levelTop.Node.Get<Label>("content/LevelText").Text;

    /// <summary>The player takes what a won level has brought, and goes on from home with the next one.</summary>
    public void GoOnAfterWin()
    {
        Answer(PopName.GameWinPanel, "Panel/ContinueButton");
        Game.RunUntil(static () => SceneLoader.Active.Name == TessalyCommonConst.LobbySceneName && !GameBase.Instance.IsSwitching);
        UIMainController.BtnGotoMatch3_Click();
        Answer(PopName.GameStartPanel, "PlayButton");
        WaitForMove();
    }

    public void WaitForMove()
    {
        Game.RunUntil(static () => LevelStart.main != null && SessionInfo.current is { rule: { } rule } && rule.GetMode() == PlayingMode.Wait);
        Game.Run(.4);
    }

    /// <summary>Leaves the level for one of the table, in the same scene.</summary>
    public void GoTo(int level)
    {
        SessionAssistant.main.Quit();
        LevelsManager.Instance.StartLevel(level);
        WaitForMove();
    }

    /// <summary>Makes the best moves and lets each take its course; fewer when the level ends.</summary>
    public void MakeMoves(int count)
    {
        for (; count > 0 && MovesFinder.GetBestMove() is { } move; count--)
        {
            Tap(move.clickSlot.position);
            Game.Run(1.5);
        }
    }

    public void Tap(int2 cell)
    {
        Press(cell);
        Game.Frame();
        Game.Frame();
        Game.Host.Window.IsPointerDown = false;
        Game.Frame();
    }

    /// <summary>The finger goes down on a cell; the game hears of it in the next frame.</summary>
    public void Press(int2 cell)
    {
        Game.Host.Window.Pointer = GameCamera.main.fieldCamera.ToScreen(FieldAssistant.GetPlace(cell));
        Game.Host.Window.IsPointerDown = true;
    }

    /// <summary>Waits for a window and clicks on one of its buttons.</summary>
    public void Answer(PopName window, string button)
    {
        Scenode? node = null;
        Game.RunUntil(() => (node = UiRoot.Instance.mRoot.TryFind(window.ToString())?.Find(button)) is { IsActive: true });
        Game.Run(.75); // Some are deaf at first, for taps that were meant for the board.
        node!.Get<Button>().Click();
    }

    public void Dispose() => Game.Dispose();
}
