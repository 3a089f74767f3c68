using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Windows;
using Velmora.Board.Play;

namespace Velmora.Level.Display;

/// <summary>Asks whether the player wants to give the level up.</summary>
public class GameQuitPanelController : PopWindow, IEveryFrame
{
    /// <summary>What was still falling when the question came may win the level, or lose it.</summary>
    public void EveryFrame()
    {
        if (SessionInfo.current is not { rule.CanBeLeft: true })
        {
            CloseButtonClick();
        }
    }

    protected override void Initialize()
    {
        CloseButton!.Clicked.Add(() => Answer(quits: false));
        Node.Get<Button>("StayButton/GreenImage").Clicked.Add(() => Answer(quits: false));
        Node.Get<Button>("QuitButton/GreenImage").Clicked.Add(() => Answer(quits: true));
    }

    protected override void Show(object?[] objs) => ShowDogAtTop(false);

    protected override void OnDismiss() => ShowDogAtTop(true);

    protected virtual void Answer(bool quits)
    {
        CloseButtonClick();
        if (quits)
        {
            SessionInfo.current.rule.Leave();
        }
    }

    private static void ShowDogAtTop(bool isShown)
    {
        if (LevelStart.main != null)
        {
            LevelStart.main.levelTop.ShowDog(isShown);
        }
    }
}
