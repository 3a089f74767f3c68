namespace Velmora.ClientCore.Storage.Records;

/// <summary>The rooms, what has been seen and done in the game, and the events.</summary>
public sealed class StorageDeco : StorageBase
{
    public StorageTaskData TaskData { get; } = new();
    public StorageCommonData CommonData { get; } = new();
    public StorageGuide GuideData { get; } = new();

    /// <summary>Whether the player has received what everyone begins with. Before that there is no game to lose.</summary>
    public bool NotFirstPlay { get; set => SaveNow(ref field, value); }

    public StorageDailyAward StorageDailyAward { get; } = new();
    public StorageTreasureData TreasureData { get; } = new();
    public StorageWinstreakData WinstreakData { get; } = new();
    public StorageOneTimePassData OneTimePassData { get; } = new();
    public StoragePiggyBankData PiggyBankData { get; } = new();
}
