/*
 * Hands each log file and error report to the added services in turn; an exception from one keeps
 * it from those after it.
 */
using Velmora.ClientCore.Plugins;

namespace Velmora.Plugins.Groups;

public sealed class GroupLogProvider : GroupServiceProvider<ILogProvider>
{
    public void SendLog(string logFilePath) => m_AllService.ForEach(service => service.SendLog(logFilePath));

    public void SendErrorReport(PARAMErrorReport report) => m_AllService.ForEach(service => service.SendErrorReport(report));
}
