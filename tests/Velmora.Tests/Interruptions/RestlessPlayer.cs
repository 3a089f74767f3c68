using System.Numerics;
using Ostrel.Hosting;
using Ostrel.Input;
using Ostrel.Scenes;
using Ostrel.UI;
using Ostrel.Windowless;
using Velmora.AppShell.BackKey;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Waiting;
using Velmora.AppShell.Windows;
using Velmora.Board.Play;
using Velmora.Board.View;
using Velmora.Decoration.ChapterList;
using Velmora.Decoration.Home;
using Velmora.Decoration.Story;
using Velmora.Level.Display;
using Velmora.Level.Guide;
using Velmora.Level.Rules;
using Velmora.Level.Session;
using Velmora.Level.Taps;
using Velmora.StartUp;

namespace Velmora.Tests.Interruptions;

/// <summary>A player's eyes, and his hand with mouse and keys: he knows nothing of the game but what it shows him.</summary>
internal sealed class RestlessPlayer(WindowlessGame game, Random random, Action<string> tell)
{
    private static readonly string[] Hands = ["Hand", "SignClick"];

    /// <summary>The buttons by which one leaves the game itself.</summary>
    private const string Exit = "GameExitGamePanel/OneToFourStar";

    public static Place Place =>
        Ad.IsAlive() || GameBase.Instance.IsSwitching || WaitingManager.Instance.isShowing || UIManager.Instance.hasPopupShowTop() ? Place.None
        : GameBase.InGame ? SessionInfo.current is { rule: { CanBeLeft: true, matching: false } rule } && rule.GetMode() == PlayingMode.Wait && !GuideManager.Instance.IsGuiding ? Place.Level : Place.None
        : UIManager.Instance.GetOpenedWindow<UILoginController>() is { } title ? title.Node.Get<Button>("BtnPlaygame").IsSwitchedOn ? Place.Title : Place.None
        : UIManager.Instance.GetOpenedWindow<UIMainController>() is { mIsOpen: true } home ? home.IsQuiet ? Place.Home : Place.None
        : UIManager.Instance.GetOpenedWindow<UIChapterSelectController>() is { mIsOpen: true } list && list.Node.Get<TalkBox>("DialogueUI").Line == null && !BackEventManager.ForbidenExit ? Place.Rooms
        : Place.None;

    /// <summary>The windows that he sees, the top one last.</summary>
    public static string[] Shown => [.. Seen.Select(static node => node.Name)];

    /// <summary>Whether something of a window is still there that is closed. For a moment that is so each time.</summary>
    public static bool IsClosedSeen => Seen.Any(static node => node.TryGet<UIWindow>().Alive() is { mIsOpen: false });

    [Living]
    private static Scenode? Top => Seen.LastOrDefault();

    /// <summary>An ad lies over all windows.</summary>
    [Living]
    private static Scenode? Ad => UiRoot.Instance.Node.TryFind("TestAd");

    private static IEnumerable<Scenode> Seen => UiRoot.Instance.mRoot.Children.Append(Ad).OfType<Scenode>()
        .Where(static node => node.IsActive && node.Name != "Veil").OrderBy(static node => node.Lift);

    private static List<Button> Buttons => (Top.Alive() ?? LevelStart.main.Alive()?.levelBottom.Node).Alive()?.GetAll<Button>(withInactive: false) ?? [];

    /// <summary>Frames as a slow machine has them.</summary>
    public void Run(double seconds)
    {
        const double length = .05;
        for (double passed = 0; passed < seconds; passed += length)
        {
            game.Host.Clock.Advance(TimeSpan.FromSeconds(length));
            game.Game.Frame(length);
            game.Host.Window.EndFrame();
        }
    }

    public void Press(Key key)
    {
        game.Host.Window.Press(key);
        Run(.05);
    }

    public void Click(Vector2 place)
    {
        game.Host.Window.Pointer = place;
        game.Host.Window.IsPointerDown = true;
        Run(.05);
        game.Host.Window.IsPointerDown = false;
        Run(.05);
    }

    public void Click(Scenode node) => Click(Find(node));

    /// <summary>Any button of what lies on top, or the middle of the window.</summary>
    public Vector2 ChooseTarget()
    {
        var buttons = Buttons.FindAll(static button => button.IsInteractable && !button.Node.Path.Contains(Exit, StringComparison.Ordinal));
        if (buttons.Count == 0)
        {
            return new Vector2(game.Host.Window.Width, game.Host.Window.Height) / 2;
        }

        var chosen = buttons[random.Next(buttons.Count)].Node;
        tell("  chooses " + chosen.Path);
        return Find(chosen);
    }

    /// <summary>Answers what is before him: does what a hand shows, or clicks on something, or presses the back key.</summary>
    public void Answer()
    {
        if (Top.Alive()?.Children.FirstOrDefault(static node => node.IsActive && Hands.Contains(node.Name)).Alive() is { } hand)
        {
            tell("He does what the hand shows");
            Click(UiView.ToScreen(hand.Transform.Position));
        }
        else if (random.Next(3) == 0)
        {
            tell("He presses Escape");
            Press(Key.Escape);
        }
        else if (random.Next(3) > 0 && Buttons.Find(static button => button.Node.Name == "CloseButton").Alive() is { } cross)
        {
            tell("He clicks on the cross");
            Click(cross.Node);
        }
        else
        {
            tell("He clicks on something");
            Click(ChooseTarget());
        }
    }

    /// <summary>Taps where most goes.</summary>
    public void PlayOn()
    {
        if (MovesFinder.GetBestMove() is { } move)
        {
            Click(GameCamera.main.fieldCamera.ToScreen(FieldAssistant.GetPlace(move.clickSlot.position)));
        }
    }

    private static Vector2 Find(Scenode node) => UiView.ToScreen(node.Transform.ToWorld(new Vector3(node.Rect.Rect.Centre, 0)));
}
