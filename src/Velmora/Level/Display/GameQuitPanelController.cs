using Ostrel.UI;
using Velmora.Board.Play;

namespace Velmora.Level.Display;

/// <summary>Asks whether the player wants to give the level up.</summary>
public class GameQuitPanelController : LevelWindow
{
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
