namespace Velmora.Net.Purchases;

/// <summary>Where money is paid. All calls and answers are on the game's thread, and an answer may come inside the call that asks for it.</summary>
public interface IPurchaseStore
{
    /// <summary>Empty until the store has told what it sells.</summary>
    IReadOnlyList<StoreProduct> Products { get; }

    /// <summary>
    /// What was paid for and has not been confirmed, as a JSON array. In each element "json" is a text that holds an object with "orderId" and "productId".
    /// </summary>
    string GetPurchases();

    /// <summary>Tells the listener when the catalogue is there, and then delivers what has been pending since the last start.</summary>
    void Initialize(IStoreListener listener, IReadOnlyList<string> productIds);

    /// <summary>Sells these from now on. They may come while the catalogue is still on its way.</summary>
    void Learn(IReadOnlyList<string> productIds);

    /// <summary>Lets the player pay.</summary>
    void Purchase(StoreProduct product);

    /// <summary>The goods are with the player: the store need not deliver this any more. Without a transaction all purchases of the product are meant.</summary>
    void ConfirmPendingPurchase(StoreProduct product);
}
