using Ostrel.Desktop;

using var host = new RaylibHost("Velmora");
host.Run(static () => { });
