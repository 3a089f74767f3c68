namespace Velmora.ClientCore.Storage.Records;

/// <summary>A letter whose gifts the player has asked for. He has them when this is gone.</summary>
public sealed class StorageMailClaim : StorageBase
{
    public string MailId { get; set => SaveNow(ref field, value); } = "";
    public string Title { get; set => SaveNow(ref field, value); } = "";

    /// <summary>Counts by goods id.</summary>
    public StorageDictionary<string, int> Goods { get; } = new(syncForce: true);

    /// <summary>To whom it was written.</summary>
    public ulong PlayerId { get; set => SaveNow(ref field, value); }
}
