using Ostrel.Desktop;
using Velmora.StartUp;
using var host = RaylibHost.TryOpen("Velmora");

host?.Run(VelmoraGame.Start);
