/*
 * Sets up the texts, then opens a dialog without a close button, and ends the running game as soon
 * as that dialog is over.
 */
using Ostrel.Hosting;
using Ostrel.Scenes;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;

namespace Velmora.StartUp;

/// <summary>Says that the game runs already, and ends.</summary>
public sealed class SecondStart : StageletBehaviour
{
    protected override void OnStart()
    {
        // Title and message are only keys, so this comes before the dialog.
        LocaleConfigManager.Instance.initBackUpConfig();
        PopWindowBuilder.Pop(PopName.CommonDialogPanel, new CommonPanelData
        {
            title = "&key.UI_RUNNING_Title",
            message = "&key.UI_RUNNING_Msg",
            displayCloseBtn = false,
            dog = "stand",
        }).Then(static _ => RunningGame.Current.End());
    }
}
