namespace Velmora.ClientCore.Storage.Records;

/// <summary>The calendar of daily gifts.</summary>
public sealed class StorageDailyAward : StorageBase
{
    public StorageList<StorageDailyPartition> ListAwardState { get; } = new(syncForce: true);
}
