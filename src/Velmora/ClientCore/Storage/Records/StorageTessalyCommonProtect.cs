namespace Velmora.ClientCore.Storage.Records;

/// <summary>What the player owns. Only the wallet and the lives write here.</summary>
public sealed class StorageTessalyCommonProtect : StorageBase
{
    public int Id { get; set => SaveNow(ref field, value); }

    /// <summary>The level to be played next.</summary>
    public int Level { get; set => SaveNow(ref field, value); }

    public int Cash { get; set => SaveNow(ref field, value); }
    public int Coin { get; set => SaveNow(ref field, value); }

    /// <summary>How many there are of each, by its id in digits.</summary>
    public StorageDictionary<string, int> Goods { get; } = new(syncForce: true);

    public int Life { get; set => SaveNow(ref field, value); }

    /// <summary>In seconds.</summary>
    public int InfiniteLifeTimeSpan { get; set => SaveNow(ref field, value); }

    public int MaxChapter { get; set => SaveNow(ref field, value); }

    /// <summary>Whether the counters of <see cref="StorageTessalyCommon"/> have been taken over.</summary>
    public bool SyncFromOldStorage { get; set => SaveNow(ref field, value); }
}
