/*
 * Gives access to one settings record: Instance asks the slot, whose loader reads it from the path
 * below. A new object starts with 5 as _maxEnergy.
 */
using Ostrel.Hosting;
using Velmora.Net.Settings;

namespace Velmora.ClientCore.Sdk;

/// <summary>The settings record for developers.</summary>
public sealed class DebugConfigController
{
    public const string DebugConfigControllerPath = "Settings/DebugConfigController";

    private static readonly Slot<DebugConfigController> Record = new(static () => SettingsRecord.Load<DebugConfigController>(DebugConfigControllerPath));

    public int _maxEnergy = 5;

    public static DebugConfigController Instance => Record.Value;
}
