namespace Velmora.Net.Purchases;

/// <summary>Hears how a purchase has ended. By then the player has the goods.</summary>
/// <param name="product">Null when the store doesn't know it.</param>
public delegate void PurchaseCallback(bool success, string productId, StoreProduct? product, PurchaseFailureReason reason);
