namespace Velmora.ClientCore.Storage.Records;

/// <summary>What has been shown, asked and counted.</summary>
public sealed class StorageCommonData : StorageBase
{
    public StorageDictionary<string, int> GoodsData { get; } = new(syncForce: true);
    public int HasFirstLead { get; set => NoteNow(ref field, value); }
    public StorageFunnel FunnelData { get; } = new();

    /// <summary>How often each room was entered, by its id.</summary>
    public StorageDictionary<string, int> EnterRoomTime { get; } = new(syncForce: true, isNote: true);

    /// <summary>How often the style of each piece of furniture was changed, by its id.</summary>
    public StorageDictionary<string, int> ItemChangeTime { get; } = new(syncForce: true);

    public bool LikeUs { get; set => SaveNow(ref field, value); }
    public bool RateUs { get; set => SaveNow(ref field, value); }
    public bool ConnectFacebook { get; set => NoteNow(ref field, value); }
    public bool AcceptPrivacy { get; set => NoteNow(ref field, value); }

    /// <summary>Days are written as in "20240131".</summary>
    public string? InterstialLastShowDay { get; set => NoteNow(ref field, value); }

    public int InterstitialTodayCounter { get; set => NoteNow(ref field, value); }
    public string? RewardLastShowDay { get; set => NoteNow(ref field, value); }
    public int RewardTodayCounter { get; set => NoteNow(ref field, value); }
    public string? StarterPackShowTime { get; set => NoteNow(ref field, value); }

    /// <summary>How the offer for beginners stands.</summary>
    public int ShouldShowStarterPack { get; set => NoteNow(ref field, value); }

    public bool CheckedStarterPackStatus { get; set => NoteNow(ref field, value); }
    public int ConnectFacebookNumber { get; set => NoteNow(ref field, value); }
    public string? LastCompleteMatchDay { get; set => NoteNow(ref field, value); }
    public int TodayCompleteLevelNumber { get; set => NoteNow(ref field, value); }
    public bool HaveUpgradeRewardMail { get; set => NoteNow(ref field, value); }

    /// <summary>For which version the gift for an update was given; the two below have taken its place.</summary>
    public string? RewardUpgradeVersion { get; set => NoteNow(ref field, value); }

    /// <summary>Levels whose new piece has been introduced.</summary>
    public StorageList<int> NewElementTipsCompleteList { get; } = new(syncForce: true, isNote: true);

    public string? RewardUpgradeVersionAndroid { get; set => NoteNow(ref field, value); }
    public string? RewardUpgradeVersionIos { get; set => NoteNow(ref field, value); }
    public bool CheckedUpgradeVersion { get; set => NoteNow(ref field, value); }
    public StorageList<StorageMailClaim> MailClaims { get; } = new(syncForce: true);

    /// <summary>The letters whose gifts are in this saved game.</summary>
    public StorageList<StorageMailClaim> ReceivedMails { get; } = new(syncForce: true);
}
