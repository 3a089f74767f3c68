/*
 * Keeps one day of the list in StorageDailyAward; a changed value is saved in the next frame and
 * counts as the player's doing.
 */
namespace Velmora.ClientCore.Storage.Records;

/// <summary>A day in the calendar of gifts.</summary>
public sealed class StorageDailyPartition : StorageBase
{
    public int DayIndex { get; set => SaveNow(ref field, value); }
    public string? StartTime { get; set => SaveNow(ref field, value); }
    public string? EndTime { get; set => SaveNow(ref field, value); }
    public bool IsGetedAward { get; set => SaveNow(ref field, value); }
}
