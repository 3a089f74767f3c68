/*
 * Opens the host and, if there is one, runs the game on it with a server in the same process.
 */
using Ostrel.Desktop;
using Ostrel.Hosting;
using Velmora.ClientCore.Settings;
using Velmora.Protocol;
using Velmora.Server.InGame;
using Velmora.StartUp;
_ = Task.Run(SettingsRecord.Learn<ConfigurationController>); // The driver takes its time to open a window.
using var host = RaylibHost.TryOpen("Velmora");
if (host != null)
{
    // Disposed of before the host, whose clock, folder and log it uses.
    using var server = new ServerInGame(
        Path.Combine(host.DataFolder, "Server"), DevelopmentSecret.Value, () => host.WallClock.UtcNow, line => host.Write(LogLevel.Warning, line));
    host.Run(host.IsSecond ? VelmoraGame.StartSecond : () => VelmoraGame.Start(server, args));
}
