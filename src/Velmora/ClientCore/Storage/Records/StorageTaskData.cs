namespace Velmora.ClientCore.Storage.Records;

/// <summary>How far the rooms are furnished.</summary>
public sealed class StorageTaskData : StorageBase
{
    /// <summary>The chapters that have begun, in that order.</summary>
    public StorageList<StorageMainTask> AllTask { get; } = new(syncForce: true);

    /// <summary>The finished chapter whose reward the player hasn't got yet; 0 for none.</summary>
    public int RewardDue { get; set => SaveNow(ref field, value); }
}
