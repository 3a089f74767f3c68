using Ostrel.UI;

namespace Velmora.Level.Display;

/// <summary>Asks whether the player wants to give the level up, and answers true if so.</summary>
public class GameQuitPanelController : LevelWindow
{
    protected override void Initialize()
    {
        CloseButton!.Clicked.Add(() => Answer(quits: false));
        Node.Get<Button>("StayButton/GreenImage").Clicked.Add(() => Answer(quits: false));
        Node.Get<Button>("QuitButton/GreenImage").Clicked.Add(() => Answer(quits: true));
    }

    protected override void Show() => ShowDogAtTop(false);

    protected override void OnDismiss() => ShowDogAtTop(true);

    protected virtual void Answer(bool quits) => CloseWith(quits);

    private static void ShowDogAtTop(bool isShown)
    {
        if (LevelStart.main != null)
        {
            LevelStart.main.levelTop.ShowDog(isShown);
        }
    }
}
