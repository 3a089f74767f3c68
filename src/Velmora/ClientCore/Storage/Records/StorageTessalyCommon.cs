namespace Velmora.ClientCore.Storage.Records;

/// <summary>The counters as older versions of the game kept them. Two are still in use: the times of the lives.</summary>
public sealed class StorageTessalyCommon : StorageBase
{
    public int Id { get; set => NoteNow(ref field, value); }
    public int Level { get; set => NoteNow(ref field, value); }
    public int Cash { get; set => NoteNow(ref field, value); }
    public int Coin { get; set => NoteNow(ref field, value); }
    public StorageDictionary<string, int> Goods { get; } = new(syncForce: true, isNote: true);
    public int Life { get; set => NoteNow(ref field, value); }

    /// <summary>In seconds since 1970, as is <see cref="CountDownTime"/>.</summary>
    public int InfiniteLifeStartTime { get; set => NoteNow(ref field, value); }

    public int InfiniteLifeTimeSpan { get; set => NoteNow(ref field, value); }
    public int CountDownTime { get; set => NoteNow(ref field, value); }
    public int MaxChapter { get; set => NoteNow(ref field, value); }
}
