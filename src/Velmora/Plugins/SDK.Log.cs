using System.Diagnostics;
using Ostrel.Hosting;
using Velmora.Net.Reports;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Plugins;

/// <content>What developers read of the services.</content>
public sealed partial class SDK
{
    private const string Banner = "*************************************************\n*************************************************\n";

    [Conditional("DEBUG")]
    public static void FormatDebug(string text) => Log.Info(Frame("log", text));

    [Conditional("DEBUG")]
    public static void FormatWarning(string text) => Log.Warning(Frame("warning", text));

    [Conditional("DEBUG")]
    public static void FormatError(string text) => Log.Error(Frame("error", text));

    /// <summary>Reports an error from the log. No log is connected to it: a line can hold what is nobody's business.</summary>
    public static void LogMessageReceived(string condition, string stackTrace, LogLevel type)
    {
        if (type == LogLevel.Error)
        {
            BIManager.Instance.SendCommonEvent(new BiEventCommon.Types.ErrorEvent { Errmsg = condition, Stack = stackTrace });
        }
    }

    /// <summary>Makes it easy to find in a long log.</summary>
    private static string Frame(string kind, string text) => $"{Banner}      [Yorbit {kind}]      {text}\n{Banner}";
}
