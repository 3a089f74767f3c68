namespace Velmora.Net.Purchases;

/// <summary>Hears what a store has to say.</summary>
public interface IStoreListener
{
    /// <summary>The store can sell.</summary>
    void OnInitialized(IPurchaseStore controller);

    /// <summary>It can't, until the next start.</summary>
    void OnInitializeFailed(string reason);

    /// <summary>Something is paid for, now or in an earlier run. The same purchase may come more than once.</summary>
    PurchaseProcessing ProcessPurchase(StoreProduct purchase);

    void OnPurchaseFailed(StoreProduct product, PurchaseFailureReason reason);
}
