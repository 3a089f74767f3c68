/*
 * Stands between a store and the game's listener and reports chosen moments of a purchase to the
 * pass action. Initialize keeps the game's listener and puts this object in its place, so the
 * store's answers come here first. Calls that have no report are handed on as they are.
 */
using Velmora.Net.Purchases;

namespace Velmora.Tests.Economy;

/// <summary>Tells of each call between a store and the game.</summary>
internal sealed class WatchedStore(IPurchaseStore store, Action<string> pass) : IPurchaseStore, IStoreListener
{
    private IStoreListener? listener;

    public IReadOnlyList<StoreProduct> Products => store.Products;

    public string GetPurchases() => store.GetPurchases();

    public void Initialize(IStoreListener listener, IReadOnlyList<string> productIds)
    {
        this.listener = listener;
        store.Initialize(this, productIds);
    }

    public void Learn(IReadOnlyList<string> productIds) => store.Learn(productIds);

    public void Purchase(StoreProduct product)
    {
        pass("store asked");
        store.Purchase(product);
    }

    public void ConfirmPendingPurchase(StoreProduct product)
    {
        pass("confirming");
        store.ConfirmPendingPurchase(product);
        pass("confirmed");
    }

    /// <summary>
    /// The game gets this object as its controller, not the inner store, or its later purchases and
    /// confirmations would go by unreported.
    /// </summary>
    public void OnInitialized(IPurchaseStore controller) => listener!.OnInitialized(this);

    public void OnInitializeFailed(string reason) => listener!.OnInitializeFailed(reason);

    public PurchaseProcessing ProcessPurchase(StoreProduct purchase)
    {
        pass("paid");
        var answer = listener!.ProcessPurchase(purchase);
        pass("receipt saved");
        return answer;
    }

    public void OnPurchaseFailed(StoreProduct product, PurchaseFailureReason reason) => listener!.OnPurchaseFailed(product, reason);
}
