/*
 * Stores the streak through setters that ask for a save in the next frame but report the change as
 * the game's own note, so nothing here counts as something the player did.
 */
namespace Velmora.ClientCore.Storage.Records;

/// <summary>The streak of levels won in a row.</summary>
public sealed class StorageWinstreakData : StorageBase
{
    public int PlayWinStreekCount { get; set => NoteNow(ref field, value); }
    public bool IsWinStreekActived { get; set => NoteNow(ref field, value); }
    public bool IsShowOpenPanel { get; set => NoteNow(ref field, value); }
    public bool IsShowClosePanel { get; set => NoteNow(ref field, value); }
    public int WinStreekLevel { get; set => NoteNow(ref field, value); }
    /// <summary>
    /// Null in a new record, until an id is set or read.
    /// </summary>
    public string? CurrentWinStreakId { get; set => NoteNow(ref field, value); }

    /// <summary>The streaks that are over.</summary>
    public StorageList<string> HasFinishActivityIds { get; } = new(syncForce: true, isNote: true);
}
