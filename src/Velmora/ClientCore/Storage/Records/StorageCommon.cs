namespace Velmora.ClientCore.Storage.Records;

/// <summary>Who the player is and on what device, what has been bought, and which test groups apply.</summary>
public sealed class StorageCommon : StorageBase
{
    /// <summary>From the server; 0 without an account.</summary>
    public ulong PlayerId { get; set => Save(ref field, value); }

    /// <summary>See <see cref="Machine.DeviceHelper.GetDeviceId"/>.</summary>
    public string DeviceId { get; set => Save(ref field, value); } = "";

    public string Email { get; set => SaveNow(ref field, value); } = "";
    public string FacebookId { get; set => SaveNow(ref field, value); } = "";
    public string FacebookName { get; set => Save(ref field, value); } = "";
    public string FacebookEmail { get; set => Save(ref field, value); } = "";
    public string Name { get; set => Save(ref field, value); } = "";

    /// <summary>How many purchases there were.</summary>
    public uint RevenueCount { get; set => Save(ref field, value); }

    public ulong RevenueUSDCents { get; set => Save(ref field, value); }

    /// <summary>Milliseconds since 1970, by the server's clock.</summary>
    public ulong InstalledAt { get; set => Save(ref field, value); }

    /// <summary>When the game was last saved, in milliseconds since 1970. Every save sets it, and that is no change.</summary>
    public ulong UpdatedAt { get; set => Save(ref field, value); }

    /// <summary>By which the attribution service knows this installation.</summary>
    public string AdjustId { get; set => Save(ref field, value); } = "";

    public string Adid { get; set => Save(ref field, value); } = "";
    public string Idfa { get; set => Save(ref field, value); } = "";
    public string Idfv { get; set => Save(ref field, value); } = "";
    public string Gaid { get; set => Save(ref field, value); } = "";

    /// <summary>The number of a <see cref="VornixSDK.Network.API.Protocol.Platform"/>.</summary>
    public int Platform { get; set => Save(ref field, value); }

    public string Locale { get; set => Save(ref field, value); } = "";
    public string OrigLocale { get; set => Save(ref field, value); } = "";
    public string Country { get; set => Save(ref field, value); } = "";
    public string Region { get; set => Save(ref field, value); } = "";
    public string TimeZone { get; set => Save(ref field, value); } = "";
    public string ResVersion { get; set => Save(ref field, value); } = "";

    /// <summary>The version code that ran last.</summary>
    public string NaviveVersion { get; set => Save(ref field, value); } = "";

    public string DeviceModel { get; set => Save(ref field, value); } = "";
    public string DeviceType { get; set => Save(ref field, value); } = "";

    /// <summary>In megabytes.</summary>
    public string DeviceMemory { get; set => Save(ref field, value); } = "";

    /// <summary>Of the invitation that brought the player here.</summary>
    public string InviteCode { get; set => Save(ref field, value); } = "";

    /// <summary>The player's group in each test.</summary>
    public StorageDictionary<string, string> Abtests { get; } = new();

    /// <summary>The store's numbers of all purchases whose goods are in this saved game.</summary>
    public StorageList<string> DeliveredPurchases { get; } = new();
}
