using Ostrel.UI;
using Velmora.AppShell.Texts;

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

    protected override void Show()
    {
        ShowDogAtTop(false);
        if (!Stakes.HasLife)
        {
            Node.Get<Label>("BaseBoard/LoseText").Text = LocaleConfigManager.Instance.GetLocalizedString("&key.UI_MATCH_QUIT_Free");
        }
    }

    protected override void OnDismiss() => ShowDogAtTop(true);

    protected virtual void Answer(bool quits) => CloseWith(quits);

    protected static void ShowDogAtTop(bool isShown)
    {
        if (LevelStart.main != null)
        {
            LevelStart.main.levelTop.ShowDog(isShown);
        }
    }
}
