/*
 * Builds the common part that BIManager puts into each report. The machine's details are read
 * once, when this object is made, and serve as a template. Create copies that template and adds
 * what may change between two reports, then has Write fill in the player's data if there is a
 * record of them. Nothing but the template is kept between calls.
 */
using System.Globalization;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Utilities;
using Velmora.Net.Account;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Net.Reports;

/// <summary>Who reports, and from what machine.</summary>
internal sealed class ReportContext
{
    /// <summary>What stays as it is while the game runs.</summary>
    private readonly BiEvent.Types.Common machine = new()
    {
        Platform = DeviceHelper.GetPlatform(),
        Environment = "prod",
        ClientVersion = VornixNativeBridge.GetVersionCode().ToString(CultureInfo.InvariantCulture),
        DeviceOsName = DeviceHelper.GetOSName(),
        DeviceOsVersion = DeviceHelper.GetOSVersion(),
        DeviceScreenResolution = DeviceHelper.GetResolution(),
        DeviceLanguage = DeviceHelper.GetLanguage(),
        DeviceMemory = DeviceHelper.GetTotalMemory().ToString(CultureInfo.InvariantCulture),
        DeviceModel = DeviceHelper.GetDeviceModel(),
        DeviceType = DeviceHelper.GetDeviceType(),
        DeviceTimezone = DeviceHelper.GetTimezone(),
        Ip = DeviceHelper.GetLocalIp(),
    };

    public BiEvent.Types.Common Create()
    {
        // Reports can wait in BIManager's queue, so each needs its own copy; writing into the
        // template would change the waiting ones.
        var common = machine.Clone();
        // A queued report keeps this time, however late its batch is sent; SentAt tells of the
        // upload.
        common.CreatedAt = DeviceHelper.CurrentTimeMillis();
        common.DeviceId = DeviceHelper.GetDeviceId();
        var server = SdkContext.Current.Server;
        common.NetworkType = server.NetworkStatus.ToString();
        common.HasLogin = server.HasLogin;
        common.HasNetwork = server.HasNetwork;
        var storage = StorageManager.Instance;
        common.LocalVersion = storage.LocalVersion;
        common.RemoteVersionAck = storage.RemoteVersionAck;
        common.RemoteVersionLocal = storage.RemoteVersionLocal;
        // Without a record the report still goes out, with the player's fields unset and the
        // machine's time zone.
        if (storage.TryGetStorage<StorageCommon>() is { } player)
        {
            Write(player, common);
        }
        else
        {
            DebugUtil.LogError("StorageCommon is not init");
        }

        return common;
    }

    private static void Write(StorageCommon player, BiEvent.Types.Common common)
    {
        var account = AccountManager.Instance;
        common.PlayerId = player.PlayerId;
        common.InstalledAt = player.InstalledAt;
        common.RevenueUsdCents = player.RevenueUSDCents;
        // The order decides: a player bound to both Facebook and email counts as Facebook, one
        // bound to neither as Guest.
        common.PlayerType = account.HasBindFacebook() ? PlayerType.Facebook : account.HasBindEmail() ? PlayerType.Email : PlayerType.Guest;
        common.PlayerName = player.Name;
        common.PlayerEmail = player.Email;
        common.FacebookId = player.FacebookId;
        common.FacebookEmail = player.FacebookEmail;
        common.FacebookName = player.FacebookName;
        common.Adid = player.Adid;
        common.Idfa = player.Idfa;
        common.AdjustId = player.AdjustId;
        common.DeviceCountry = player.Country;
        // An empty stored zone leaves the one copied from the template, so common must come from
        // there.
        common.DeviceTimezone = player.TimeZone.Length > 0 ? player.TimeZone : common.DeviceTimezone;
        common.ResourceVersion = player.ResVersion;
    }
}
