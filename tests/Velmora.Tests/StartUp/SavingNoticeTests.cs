/*
 * Makes saving the preferences fail and then work again, and checks that the player gets one
 * dialog for the failure and one toast for the recovery.
 */
using Ostrel.Preferences;
using Ostrel.Scenes;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Windows;
using Velmora.Tests.AppShell;
using Velmora.Tests.ClientCore.Storage;

namespace Velmora.Tests.StartUp;

public sealed class SavingNoticeTests : IDisposable
{
    private readonly WindowGame game = new();

    private static bool IsTold => UIManager.Instance.hasPopupShowTop();

    private static bool IsToastShown => SceneLoader.FindAll<MessageView>().Exists(static message => message.Node.IsActive && message.StrText.Text.Contains("saved again"));

    public void Dispose() => game.Dispose();

    [Fact]
    public void APlayerIsToldOnceThatTheDiskIsFullAndOnceThatThereIsRoomAgain()
    {
        LocaleConfigManager.Instance.initBackUpConfig();
        Saves.Load();
        PreferenceStore.Save();
        string folder = Path.Combine(game.Game.Host.DataFolder, "Preferences");
        Directory.Move(folder, folder + ".old");
        // A file in the place of the folder makes every save fail without a disk that is really
        // full.
        File.WriteAllText(folder, "in the way");
        PreferenceStore.Set("coins", 1);
        PreferenceStore.Save();
        game.Game.RunUntil(() => IsTold);
        UIManager.Instance.GetOpenedWindow<CommonDialogPanelController>()!.OnBack();

        // Eighteen more changes, with a second of game time after each, must not open the dialog
        // again once it was closed.
        for (int i = 2; i < 20; i++)
        {
            PreferenceStore.Set("coins", i);
            game.Game.Run(1);
            Assert.False(IsTold);
        }

        Assert.False(IsToastShown);
        File.Delete(folder);
        PreferenceStore.Save();
        game.Game.RunUntil(() => IsToastShown);
        // Ten seconds later the toast must be gone and no dialog may have followed it.
        game.Game.Run(10);
        Assert.False(IsTold || IsToastShown);
    }
}
