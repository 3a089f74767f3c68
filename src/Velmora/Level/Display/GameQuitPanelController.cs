/*
 * Asks for confirmation before a level is given up and closes with the answer as its result. The
 * buttons all lead to Answer, which subclasses can extend; the dog is hidden while the window is
 * shown and returns in OnDismiss.
 */
using Ostrel.UI;
using Velmora.AppShell.Texts;
using Velmora.Level.Rules;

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
        // Builds the end of the text key: with a life at stake and boosters chosen it is
        // "Msg_Boosters", with neither it is "Free".
        string losses = (Stakes.HasLife ? "Msg" : "Free") + (RestartConfig.Instance.RecordFrontBoosters.Count > 0 ? "_Boosters" : "");
        Node.Get<Label>("BaseBoard/LoseText").Text = LocaleConfigManager.Instance.GetLocalizedString("&key.UI_MATCH_QUIT_" + losses);
    }

    protected override void OnDismiss() => ShowDogAtTop(true);

    protected virtual void Answer(bool quits) => CloseWith(quits);

    protected static void ShowDogAtTop(bool isShown)
    {
        // Without a running level display there is no dog to switch.
        if (LevelStart.main != null)
        {
            LevelStart.main.levelTop.ShowDog(isShown);
        }
    }
}
