/*
 * Keeps one entry of AllTask in StorageTaskData, together with its own list of room tasks.
 */
namespace Velmora.ClientCore.Storage.Records;

/// <summary>A chapter.</summary>
public sealed class StorageMainTask : StorageBase
{
    public int MainTaskID { get; set => SaveNow(ref field, value); }

    /// <summary>2 when the chapter is finished.</summary>
    public int MainTaskState { get; set => SaveNow(ref field, value); }

    /// <summary>
    /// Saved as soon as the numbers above, but not counted as something the player did.
    /// </summary>
    public int IsDialogueShow { get; set => NoteNow(ref field, value); }
    public StorageList<StorageRoomTask> ListRoomTask { get; } = new(syncForce: true);
}
