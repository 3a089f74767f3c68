namespace Velmora.ClientCore.Plugins;

/// <summary>A service that takes the logs and error reports of players.</summary>
public abstract class ILogProvider : IServiceProvider
{
    public abstract void SendLog(string logFilePath);

    public abstract void SendErrorReport(PARAMErrorReport report);
}
