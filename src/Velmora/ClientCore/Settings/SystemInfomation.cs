using Ostrel.Hosting;
using Velmora.ClientCore.Singletons;

namespace Velmora.ClientCore.Settings;

/// <summary>Keeps what the platform tells once about the device.</summary>
public sealed class SystemInfomation : Manager<SystemInfomation>
{
    private static readonly PerGame<string?> ADID = new();

    /// <summary>The advertising identifier; null on platforms without one, and until the platform has told it.</summary>
    public static string? GetADID() => ADID.Value;

    /// <summary>Called by the platform's adapter with the answer to its only request.</summary>
    public static void ReceiveADID(bool hasSucceeded, string adid) => ADID.Value = hasSucceeded ? adid : ADID.Value;
}
