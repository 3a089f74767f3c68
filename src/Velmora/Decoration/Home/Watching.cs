using Ostrel.Routines;
using Ostrel.UI;
using Velmora.AppShell.BackKey;
using Velmora.AppShell.Windows;

namespace Velmora.Decoration.Home;

internal static class Watching
{
    /// <summary>Until something is over, the player only looks on: nothing in the window answers, and he doesn't leave. Windows that come over it do answer.</summary>
    public static IEnumerator<Wait> Watch(this UIWindow window, Wait time)
    {
        var controls = window.Node.GetOrAdd<UiGroup>();
        controls.TakesTouches = false;
        BackEventManager.ForbidExit(window);
        try
        {
            yield return time;
        }
        finally
        {
            controls.TakesTouches = true;
            BackEventManager.AllowExit(window);
        }
    }
}
