/*
 * Wires two buttons: the one under FiveStar leads to CloseButtonClick, the one under OneToFourStar
 * stops all music and then ends the running game.
 */
using Ostrel.Hosting;
using Ostrel.Preferences;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;

namespace Velmora.AppShell.Dialogs;

/// <summary>Asks whether the player wants to leave the game.</summary>
public sealed class GameExitGamePanelController : PopWindow
{
    protected override void Initialize()
    {
        Node.Get<Button>("FiveStar/GreenImage").Clicked.Add(CloseButtonClick);
        Node.Get<Button>("OneToFourStar/GreenImage").Clicked.Add(ExitGame);
        // Looked at only while the window is set up: a store that begins to fail later leaves the
        // usual message standing.
        if (PreferenceStore.IsFailing)
        {
            Node.Get<Label>("BaseBoard/Message").Text = LocaleConfigManager.Instance.GetLocalizedString("&key.UI_EXIT_Msg_Unsaved");
        }
    }

    private static void ExitGame()
    {
        TessalyCommon.Instance.m_Music.StopAllMusic();
        RunningGame.Current.End();
    }
}
