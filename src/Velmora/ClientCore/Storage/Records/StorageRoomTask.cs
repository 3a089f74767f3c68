namespace Velmora.ClientCore.Storage.Records;

/// <summary>A piece of furniture that is wanted, or stands.</summary>
public sealed class StorageRoomTask : StorageBase
{
    public int RoomTaskID { get; set => SaveNow(ref field, value); }

    /// <summary>2 when it stands.</summary>
    public int TaskState { get; set => SaveNow(ref field, value); }

    /// <summary>The style that the player chose.</summary>
    public int TaskSpriteID { get; set => SaveNow(ref field, value); }
}
