/*
 * Repeats the property names of StorageOneTimePassData, except OwedGifts, but reports every change
 * as the player's doing.
 */
namespace Velmora.ClientCore.Storage.Records;

/// <summary>Nothing in the game uses it, but saved games contain it.</summary>
public sealed class StoragePiggyBankData : StorageBase
{
    public bool NeedShowOpenPanel { get; set => SaveNow(ref field, value); }
    public bool NeedShowEndPanel { get; set => SaveNow(ref field, value); }
    public int TotalRewardCount { get; set => SaveNow(ref field, value); }
    public string? CurrentActivityId { get; set => SaveNow(ref field, value); }
    public bool IsActived { get; set => SaveNow(ref field, value); }
    /// <summary>
    /// Made without syncForce, so a change waits for the regular save.
    /// </summary>
    public StorageDictionary<string, int> ExchangeRewardsGroup { get; } = new();
    /// <summary>
    /// Unlike its neighbours it uses Save: a new count may wait up to a second.
    /// </summary>
    public int ActivityPlayCount { get; set => Save(ref field, value); }
    public StorageList<string> HasFinishActivityIds { get; } = new(syncForce: true);
}
