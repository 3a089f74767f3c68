/*
 * Fills in the device's facts in StorageCommon and compares the game version saved there with the
 * running one, to announce a change once.
 */
using System.Globalization;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Storage.Records;

namespace Velmora.ClientCore.Storage;

/// <content>What the saved game knows about the device.</content>
public sealed partial class StorageManager
{
    private static readonly string GameVersion = VornixNativeBridge.GetVersionCode().ToString(CultureInfo.InvariantCulture);

    /// <summary>Writes down the device's facts, and notices when a new version of the game runs for the first time.</summary>
    public void UpdateStorageCommon()
    {
        var common = GetStorage<StorageCommon>();
        common.Platform = (int)DeviceHelper.GetPlatform();
        // A known value is kept; while the provider is missing the text stays empty, so the next
        // call asks again.
        common.AdjustId = FirstOf(common.AdjustId, static () => SdkContext.Current.DataProvider?.GetTrackeeID() ?? "");
        common.DeviceType = FirstOf(common.DeviceType, DeviceHelper.GetDeviceType);
        common.DeviceModel = FirstOf(common.DeviceModel, DeviceHelper.GetDeviceModel);
        common.DeviceMemory = FirstOf(common.DeviceMemory, static () => DeviceHelper.GetTotalMemory().ToString(CultureInfo.InvariantCulture));

        string oldVersion = common.NaviveVersion;
        // Stored before the event, so that handlers already find the new version and a second call
        // sees no difference. An empty old version announces nothing; "41" followed by "42" does,
        // and so does the way back.
        common.NaviveVersion = GameVersion;
        if (oldVersion.Length > 0 && oldVersion != GameVersion)
        {
            Server.Clear();
            EventManager.Instance.Trigger<NativeVersionChanged>().Data(oldVersion, GameVersion).Trigger();
        }

        // Runs find only if nothing is known yet.
        static string FirstOf(string known, Func<string> find) => known.Length > 0 ? known : find();
    }
}
