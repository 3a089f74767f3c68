using Ostrel.Desktop;
using Velmora.StartUp;
using var host = RaylibHost.TryOpen("Velmora");

host?.Run(host.IsSecond ? VelmoraGame.StartSecond : VelmoraGame.Start);
