using Ostrel.Preferences;
using Ostrel.Scenes;
using Ostrel.Timing;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Windows;

namespace Velmora.StartUp;

/// <summary>Tells the player once that his game can't be saved, and once that it can again.</summary>
public sealed class SavingNotice : StageletBehaviour, IEveryFrame
{
    /// <summary>Seconds for which nobody is alarmed: other programs may hold a file for a moment.</summary>
    private const float Patience = 4;

    private float failingTime;
    private Showing? notice;

    public void EveryFrame()
    {
        failingTime = PreferenceStore.IsFailing ? failingTime + Clock.RealStep : 0;

        // One that went with its scene before the player could answer it doesn't count.
        if (failingTime > Patience && notice is null or { IsOver: true, Answer: null })
        {
            notice = PopWindowBuilder.Pop(PopName.CommonDialogPanel, new CommonPanelData
            {
                title = "&key.UI_SAVING_Title",
                message = "&key.UI_SAVING_Msg",
                displayCloseBtn = false,
                isFailure = true,
            });
        }
        else if (failingTime == 0 && notice is { IsOver: true, Answer: not null })
        {
            notice = null;
            ToastManager.Instance.ShowMessage("&key.UI_SAVING_Works_Msg");
        }
    }
}
