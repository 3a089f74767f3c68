namespace Velmora.Net.Purchases;

/// <summary>What a store sells, and what it asks for it.</summary>
/// <param name="Id">The same for game, store and server.</param>
/// <param name="Price">In the player's currency.</param>
/// <param name="PriceText">The same as the player reads it.</param>
/// <param name="Currency">Its ISO code.</param>
public sealed record StoreProduct(string Id, string Title = "", decimal Price = 0, string PriceText = "", string Currency = "")
{
    public string Description { get; init; } = "";

    public bool IsAvailable { get; init; } = true;

    /// <summary>The store's name for one purchase of it; empty in the catalogue.</summary>
    public string TransactionId { get; init; } = "";

    /// <summary>By which the server can tell that it was paid for.</summary>
    public string Receipt { get; init; } = "";
}
