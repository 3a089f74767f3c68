using Ostrel.Hosting;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Storage;

namespace Velmora.StartUp;

/// <summary>The end of a game of which something can't be read: the player hears what he can do, and his saved game stays as it is.</summary>
internal static class StartFailure
{
    public static void Tell()
    {
        StorageManager.Instance.Abandon();
        Tell("&key.UI_START_FAILED_Title");
    }

    /// <summary>The same for who has played already: what he has won is saved.</summary>
    public static void TellOnTheWayHome() => Tell("&key.UI_HOME_FAILED_Title");

    private static void Tell(string title) => PopWindowBuilder.Pop(PopName.CommonDialogPanel, new CommonPanelData
    {
        title = title,
        message = "&key.UI_START_FAILED_Msg",
        displayCloseBtn = false,
        isFailure = true,
    }).Then(static _ => RunningGame.Current.End());
}
