/*
 * Stores the state of the chests as numbers and texts; setting a value that is already there does
 * nothing, while a different one is saved in the next frame as the player's doing.
 */
namespace Velmora.ClientCore.Storage.Records;

/// <summary>The three chests.</summary>
public sealed class StorageTreasureData : StorageBase
{
    public int TreasureTaskCount { get; set => SaveNow(ref field, value); }
    public string? LastOpenTreasuretime { get; set => SaveNow(ref field, value); }
    public int IsOpenTreasureTask { get; set => SaveNow(ref field, value); }
    public int TreasureLevelIndex { get; set => SaveNow(ref field, value); }
    public int IsShowRedPoint { get; set => SaveNow(ref field, value); }

    /// <summary>The levels to be won for them.</summary>
    public string? TreasureLevelstr { get; set => SaveNow(ref field, value); }

    /// <summary>
    /// Stands in the saved text as the number "isCollectTreasure1"; a bool here would keep older
    /// releases from reading the game.
    /// </summary>
    public int IsCollectTreasure1 { get; set => SaveNow(ref field, value); }
    public int IsCollectTreasure2 { get; set => SaveNow(ref field, value); }
    public int IsCollectTreasure3 { get; set => SaveNow(ref field, value); }
    public int IsTreasureMode { get; set => SaveNow(ref field, value); }
}
