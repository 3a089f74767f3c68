using System.Globalization;
using Ostrel.Timing;
using Velmora.AppShell.Services;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Timing;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Social.Support;

/// <summary>The talk with those who help players. The server keeps it; nothing of it stays here.</summary>
public sealed class ContactUsModel : Manager<ContactUsModel>
{
    /// <summary>The whole conversation as it was told last.</summary>
    public SListUserComplainMessage? MessageList { get; private set; }

    /// <summary>What was sent last, or was to be sent.</summary>
    public UserComplainMessage? TempSendMessage { get; private set; }

    public static long GetTimeStamp() => (long)UnixTime.Now.TotalMilliseconds;

    /// <param name="timeStamp">Milliseconds since 1970.</param>
    /// <returns>The player's date and time.</returns>
    public static string GetDateByTimeStamp(long timeStamp) =>
        TimeZoneInfo.ConvertTimeFromUtc(UnixTime.FromMilliseconds((ulong)timeStamp), Clock.TimeZone).ToString("yyyy-MM-dd  HH:mm:ss", CultureInfo.InvariantCulture);

    public void GetMessageList(Action resultCB, Action errorCB) => SdkContext.Current.Server.SendAndRenew<SListUserComplainMessage>(
        new CListUserComplainMessage(),
        list =>
        {
            MessageList = list;
            resultCB();
        },
        (_, _, _) => errorCB());

    /// <summary>Sends a message with what helps to answer it.</summary>
    public void SenMyMessage(string message, Action<UserComplainMessage> resultCB, Action errorCB)
    {
        var common = StorageManager.Instance.GetStorage<StorageCommon>();
        var sent = TempSendMessage = new UserComplainMessage
        {
            Message = message,
            PlayerId = common.PlayerId,
            CreatedAt = (ulong)GetTimeStamp(),
            RevenueUsdCents = common.RevenueUSDCents,
            LastLevel = (uint)ModuleCaller.GetLevel(),
            DeviceType = DeviceHelper.GetDeviceType(),
            DeviceModel = DeviceHelper.GetDeviceModel(),
            DeviceMemory = DeviceHelper.GetTotalMemory().ToString(CultureInfo.InvariantCulture),
            NetworkType = DeviceHelper.GetNetworkStatus().ToString(),
            ResVersion = common.ResVersion,
            NativeVersion = VornixNativeBridge.GetVersionCode().ToString(CultureInfo.InvariantCulture),
            Platform = DeviceHelper.GetPlatform(),
        };
        SdkContext.Current.Server.SendAndRenew<SSendUserComplainMessage>(
            new CSendUserComplainMessage { Message = sent },
            _ => resultCB(sent),
            (_, _, _) => errorCB());
    }
}
