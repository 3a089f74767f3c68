using System.Globalization;
using System.Text.Json.Nodes;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Decoration.Chapters;
using Velmora.Economy.Letters;
using Velmora.Net.Calls;
using VornixSDK.Network.API.Protocol;

namespace Velmora.DebugTools.Commands;

internal static class AccountCommands
{
    /// <summary>
    /// Leads to a first start. What an older version of the game has left behind is not taken over a second time, and the server, which would
    /// bring the old game back, gets to know somebody new.
    /// </summary>
    public static void ClearAll()
    {
        bool isTakenOver = StorageManager.Instance.GetStorage<StorageTessalyCommonProtect>().SyncFromOldStorage;
        StorageManager.Instance.ClearAll();
        APIManager.Instance.Clear();
        StorageManager.Instance.GetStorage<StorageTessalyCommonProtect>().SyncFromOldStorage = isTakenOver;
        StorageManager.Instance.GetStorage<StorageCommon>().DeviceId =
            string.Create(CultureInfo.InvariantCulture, $"{VornixNativeBridge.getDeivceId()}-{DeviceHelper.CurrentTimeMillis()}");
        StorageManager.Instance.SaveToLocal();
    }

    /// <summary>The server holds another game, of which nobody knows how much of this one it has.</summary>
    /// <param name="isForced">Whether the server insists on its copy.</param>
    public static void RaiseConflict(bool isForced)
    {
        var storage = StorageManager.Instance;
        var copy = JsonNode.Parse(storage.ToJson())!;
        copy[nameof(StorageCommon)]!.AsObject().Remove("playedAt");
        storage.OnServerProfileConfict(
            new Profile { Json = copy.ToJsonString(), Version = Math.Max(storage.LocalVersion, storage.RemoteVersionAck) + 1, Force = isForced }, callback: null);
    }

    public static void ReportOtherDevice() => EventManager.Instance.Trigger<AccountLoginOtherDeviceEvent>().Trigger();

    /// <summary>With the mail comes a reward for the new version.</summary>
    public static void RequestUpgradeMail()
    {
        GlobalData.Instance.storageDeco.CommonData.HaveUpgradeRewardMail = true;
        MailModel.Instance.RequestMailList();
    }
}
