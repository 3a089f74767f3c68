namespace Velmora.ClientCore.Storage.Records;

/// <summary>The tutorials of the rooms.</summary>
public sealed class StorageGuide : StorageBase
{
    /// <summary>The ids of the finished ones, with semicolons between them.</summary>
    public string? IsFinished { get; set => NoteNow(ref field, value); }
}
