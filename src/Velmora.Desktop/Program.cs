using Ostrel.Desktop;
using Velmora.AppShell.StartUp;

using var host = RaylibHost.TryOpen("Velmora");
host?.Run(VelmoraGame.Start);
