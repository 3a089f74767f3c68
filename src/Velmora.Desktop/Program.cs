using Ostrel.Desktop;
using Ostrel.Hosting;
using Velmora.Protocol;
using Velmora.Server;
using Velmora.Server.InGame;
using Velmora.StartUp;
using var host = RaylibHost.TryOpen("Velmora");
if (host != null)
{
    using var server = new ServerInGame(() => new GameServer(
        Path.Combine(host.DataFolder, "Server"), DevelopmentSecret.Value, () => host.WallClock.UtcNow, line => host.Write(LogLevel.Warning, line)));
    host.Run(host.IsSecond ? VelmoraGame.StartSecond : () => VelmoraGame.Start(server, args));
}
