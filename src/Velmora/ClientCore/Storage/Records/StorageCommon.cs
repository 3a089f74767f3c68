namespace Velmora.ClientCore.Storage.Records;

/// <summary>Who the player is and on what device, what has been bought, and which test groups apply.</summary>
public sealed class StorageCommon : StorageBase
{
    /// <summary>From the server; 0 without an account.</summary>
    public ulong PlayerId { get; set => Note(ref field, value); }

    /// <summary>See <see cref="Machine.DeviceHelper.GetDeviceId"/>.</summary>
    public string DeviceId { get; set => Note(ref field, value); } = "";

    public string Email { get; set => NoteNow(ref field, value); } = "";
    public string FacebookId { get; set => NoteNow(ref field, value); } = "";
    public string FacebookName { get; set => Note(ref field, value); } = "";
    public string FacebookEmail { get; set => Note(ref field, value); } = "";
    public string Name { get; set => Note(ref field, value); } = "";

    /// <summary>How many purchases there were.</summary>
    public uint RevenueCount { get; set => Note(ref field, value); }

    public ulong RevenueUSDCents { get; set => Note(ref field, value); }

    /// <summary>Milliseconds since 1970, by the server's clock.</summary>
    public ulong InstalledAt { get; set => Note(ref field, value); }

    /// <summary>When the game was last saved, in milliseconds since 1970. Every save sets it, and that is no change.</summary>
    public ulong UpdatedAt { get; set => Note(ref field, value); }

    /// <summary>By which the attribution service knows this installation.</summary>
    public string AdjustId { get; set => Note(ref field, value); } = "";

    public string Adid { get; set => Note(ref field, value); } = "";
    public string Idfa { get; set => Note(ref field, value); } = "";
    public string Idfv { get; set => Note(ref field, value); } = "";
    public string Gaid { get; set => Note(ref field, value); } = "";

    /// <summary>The number of a <see cref="VornixSDK.Network.API.Protocol.Platform"/>.</summary>
    public int Platform { get; set => Note(ref field, value); }

    public string Locale { get; set => Note(ref field, value); } = "";
    public string OrigLocale { get; set => Note(ref field, value); } = "";
    public string Country { get; set => Note(ref field, value); } = "";
    public string Region { get; set => Note(ref field, value); } = "";
    public string TimeZone { get; set => Note(ref field, value); } = "";
    public string ResVersion { get; set => Note(ref field, value); } = "";

    /// <summary>The version code that ran last.</summary>
    public string NaviveVersion { get; set => Note(ref field, value); } = "";

    public string DeviceModel { get; set => Note(ref field, value); } = "";
    public string DeviceType { get; set => Note(ref field, value); } = "";

    /// <summary>In megabytes.</summary>
    public string DeviceMemory { get; set => Note(ref field, value); } = "";

    /// <summary>Of the invitation that brought the player here.</summary>
    public string InviteCode { get; set => Note(ref field, value); } = "";

    /// <summary>The player's group in each test.</summary>
    public StorageDictionary<string, string> Abtests { get; } = new(isNote: true);

    /// <summary>The store's numbers of all purchases whose goods are in this saved game.</summary>
    public StorageList<string> DeliveredPurchases { get; } = new();

    /// <summary>What each purchase was, by the store's number; older versions of the game have only noted the number.</summary>
    public StorageDictionary<string, string> DeliveredProducts { get; } = new();

    /// <summary>When the player last did something, in milliseconds since 1970; 0 in games of older versions.</summary>
    public ulong PlayedAt { get; set => Note(ref field, value); }

    /// <summary>How much he has played on each of his machines. By this two copies of his game are compared.</summary>
    public StorageDictionary<string, int> Played { get; } = new(isNote: true);

    /// <summary>The same of games that he has given up for this one. About them he isn't asked again.</summary>
    public StorageDictionary<string, int> GivenUp { get; } = new(isNote: true);

    /// <summary>Those of the delivered purchases whose goods are still owed, since the tables of a release didn't know what had been bought.</summary>
    public StorageDictionary<string, string> OwedProducts { get; } = new(isNote: true);

    /// <summary>Takes over all that tells of a machine and the game installed there, and nothing that tells of the player.</summary>
    public void TakeMachineFrom(StorageCommon other)
    {
        (DeviceId, DeviceModel, DeviceType, DeviceMemory, Platform) = (other.DeviceId, other.DeviceModel, other.DeviceType, other.DeviceMemory, other.Platform);
        (NaviveVersion, ResVersion) = (other.NaviveVersion, other.ResVersion);
        (AdjustId, Adid, Idfa, Idfv, Gaid) = (other.AdjustId, other.Adid, other.Idfa, other.Idfv, other.Gaid);
    }
}
