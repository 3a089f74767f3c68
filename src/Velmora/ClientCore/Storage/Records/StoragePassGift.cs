namespace Velmora.ClientCore.Storage.Records;

/// <summary>What the player has earned in a pass that is over and hasn't been given yet.</summary>
public sealed class StoragePassGift : StorageBase
{
    public string ActivityId { get; set => SaveNow(ref field, value); } = "";

    /// <summary>Which box of the ladder it was in, counted from 1.</summary>
    public int Step { get; set => SaveNow(ref field, value); }

    /// <summary>As goods ids and counts: "3,150|101,2".</summary>
    public string Gift { get; set => SaveNow(ref field, value); } = "";
}
