/*
 * Carries one error report to ILogProvider.SendErrorReport; texts start empty rather than null,
 * while urgentLevel starts at 0, outside the levels 1 to 4.
 */
namespace Velmora.ClientCore.Plugins;

public sealed class PARAMErrorReport
{
    public string logFilePath = "";
    public string reason = "";
    public string[] stackTrace = [];
    public string gameVersion = "";

    /// <summary>One of <see cref="Constants"/>.</summary>
    public int urgentLevel;
    public string userId = "";
    public string userContact = "";
    public long utcTimeInSeconds;
    public string description = "";
}
