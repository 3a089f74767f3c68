using Ostrel.Desktop;
using Velmora.AppShell.StartUp;

using var host = new RaylibHost("Velmora");
host.Run(VelmoraGame.Start);
