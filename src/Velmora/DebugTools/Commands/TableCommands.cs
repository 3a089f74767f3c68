/*
 * Developer commands for the copied tables, one to edit and one to delete them; both run through
 * Guard.
 */
using Velmora.AppShell.Toasts;
using Velmora.DebugTools.Menu;
using Velmora.DebugTools.TestTables;

namespace Velmora.DebugTools.Commands;

internal static class TableCommands
{
    public static void Edit() => Guard(static () =>
    {
        TestConfigFolder.CheckTestConfigDir();
        DebugButtonController.Instance.ShowTestConfigPanel();
    });

    public static void Delete() => Guard(TestConfigFolder.DeleteTestConfigDir);

    private static void Guard(Action action)
    {
        // File and access errors become a toast with their message; other exceptions go on to the
        // caller.
        try
        {
            action();
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            ToastManager.Instance.ShowMessage(error.Message);
        }
    }
}
