/*
 * Times a real start of the game from the birth of the process to the login window and on to the
 * home screen. Run opens the host, starts the game with a server inside it and adds this module,
 * whose Frame then acts as the player. Without a saved game, Frame calls Prepare, which writes one
 * and ends, so a first run prints no times.
 */
using System.Diagnostics;
using Ostrel.Desktop;
using Ostrel.Hosting;
using Ostrel.Preferences;
using Ostrel.UI;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.GameEvents;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Decoration.Chapters;
using Velmora.Protocol;
using Velmora.Server.InGame;
using Velmora.StartUp;

namespace Velmora.Benchmarks;

/// <summary>
/// A start of the game in a process of its own, with a player who clicks on "Play" as soon as he can. The first one makes the saved game of
/// somebody who knows the way home.
/// </summary>
internal sealed class HomeVisit : IFrameModule
{
    private bool isHome;
    private int frames;

    int IFrameModule.Order => 1000;

    public static int Run()
    {
        // Runs beside the opening of the window, and nothing waits for it.
        _ = Task.Run(SettingsRecord.Learn<ConfigurationController>);
        using var host = RaylibHost.TryOpen("Velmora");
        if (host == null)
        {
            return 1;
        }

        using var server = new ServerInGame(
            Path.Combine(host.DataFolder, "Server"), DevelopmentSecret.Value, () => host.WallClock.UtcNow, static _ => { });
        host.Run(() =>
        {
            VelmoraGame.Start(server);
            // Only after Start, since the module is added to the running game.
            RunningGame.Current.AddModule(new HomeVisit());
        });
        return 0;
    }

    void IFrameModule.Frame()
    {
        if (UIManager.Instance.GetOpenedWindow<UILoginController>() is { mIsOpen: true } door && frames == 0)
        {
            if (PreferenceStore.GetInt("IsShowPrivacy") != 1)
            {
                Prepare();
                return;
            }

            Tell("door");
            frames = 1;
            // Subscribed with the door already open, so the next window to open counts as home.
            EventManager.Subscribe(EventManagerType.WindowOpen, _ => isHome = true);
            // With frames at 1, the first frame after that window opens makes 2 and the second 3,
            // which is when the time is told.
            door.Node.Get<Button>("BtnPlaygame").Click();
        }
        else if (isHome && ++frames == 3)
        {
            // The frame before this one has been drawn.
            Tell("home");
            RunningGame.Current.End();
        }
    }

    private static void Prepare()
    {
        PreferenceStore.Set("IsShowPrivacy", 1);
        Global.SetInitData();
        StorageManager.Instance.GetStorage<StorageDeco>().CommonData.HasFirstLead = 1;
        LocalDataBaseMamager.Instance.SetGuideData("9999");
        StorageManager.Instance.SaveToLocal();
        PreferenceStore.Save();
        RunningGame.Current.End();
    }

    private static void Tell(string place)
    {
        using var process = Process.GetCurrentProcess();
        // Counted from the start of the process, so loading the runtime is included.
        Console.WriteLine(FormattableString.Invariant($"{place} {(DateTime.Now - process.StartTime).TotalSeconds:0.00}"));
    }
}
