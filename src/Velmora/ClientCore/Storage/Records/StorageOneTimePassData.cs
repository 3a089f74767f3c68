namespace Velmora.ClientCore.Storage.Records;

/// <summary>The pass, whose medals open boxes.</summary>
public sealed class StorageOneTimePassData : StorageBase
{
    public bool NeedShowOpenPanel { get; set => NoteNow(ref field, value); }
    public bool NeedShowEndPanel { get; set => NoteNow(ref field, value); }
    public int TotalRewardCount { get; set => SaveNow(ref field, value); }
    public string? CurrentActivityId { get; set => NoteNow(ref field, value); }
    public bool IsActived { get; set => NoteNow(ref field, value); }

    /// <summary>The boxes that were opened.</summary>
    public StorageDictionary<string, int> ExchangeRewardsGroup { get; } = new(syncForce: true);

    public int ActivityPlayCount { get; set => NoteNow(ref field, value); }

    /// <summary>The passes that are over.</summary>
    public StorageList<string> HasFinishActivityIds { get; } = new(syncForce: true, isNote: true);

    /// <summary>They wait until the player is told that their pass is over.</summary>
    public StorageList<StoragePassGift> OwedGifts { get; } = new(syncForce: true);
}
