using System.Collections.Concurrent;
using Ostrel.Hosting;
using Ostrel.Preferences;
using Ostrel.Timing;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Timing;
using Velmora.ClientCore.Utilities;
using Velmora.Net.Calls;
using static VornixSDK.Network.API.Protocol.BiEventCommon.Types;

namespace Velmora.Net.Purchases;

/// <summary>
/// Leads each purchase from the server that opens it, through the store that takes the money and the server that verifies this, to the player's goods.
/// Whatever is interrupted goes on from what is written down.
/// </summary>
public sealed partial class IAPManager : CommonSingleton<IAPManager>, IStoreListener
{
    /// <summary>Seconds after which a store that says nothing has forgotten the player.</summary>
    private const double LongestPurchase = 180;

    /// <summary>What is not to be done inside the store's calls.</summary>
    private readonly ConcurrentQueue<Action> callbackActionQueue = new();

    /// <summary>Products that the store has sold and will deliver later.</summary>
    private readonly HashSet<string> delayed = [];

    private IPurchaseStore? m_Controller;
    private IPurchaseStore? begun;

    /// <summary>The product of the purchase, or of the recovery, that goes on now; null when there is none.</summary>
    private string? productInProgress;
    private double endOfPatience;
    private PurchaseCallback? callback;
    private GrowingPause arrivalPause;

    /// <summary>Gives the player what he has bought. Called once for each purchase in a saved game, before anybody hears of it.</summary>
    public Action<StoreProduct> Delivering { get; set; } = static _ => { };

    /// <summary>Hears of it when it was bought, and not when another saved game gets it, too.</summary>
    public Action<StoreProduct> Delivered { get; set; } = static _ => { };

    /// <summary>Whether the player still waits for the store. It must not ask him for money in the middle of something else.</summary>
    public Func<bool> IsAwaited { get; set; } = static () => true;

    /// <summary>Whether something is being bought or brought. Others have to wait for that, but not for ever.</summary>
    public bool isPurchaseInProgress => productInProgress != null && Clock.RealNow < endOfPatience;

    /// <summary>Reads what is open, and asks the store for its catalogue.</summary>
    public void Init(IPurchaseStore store, IReadOnlyList<string> productIds)
    {
        if (begun != null)
        {
            return;
        }

        begun = store;
        TimerManager.Instance.AddDelegate(Update);
        LoadUnfulfilledPayments();
        SdkContext.Current.StorePurchases = store.GetPurchases;
        AskStore();
        store.Initialize(this, productIds);
    }

    /// <summary>Has the store sell what has become known since.</summary>
    public void Learn(IReadOnlyList<string> productIds) => begun?.Learn(productIds);

    /// <summary>Whether the store can sell.</summary>
    public bool IsInitialized() => m_Controller != null;

    public IReadOnlyList<StoreProduct> GetAllProductInfo() => m_Controller?.Products ?? [];

    /// <summary>Null for what the store doesn't know.</summary>
    public StoreProduct? TryGetProduct(string productId) => GetAllProductInfo().FirstOrDefault(product => product.Id == productId);

    /// <summary>Whether the store has said that a purchase of it is still to come.</summary>
    public bool IsDelayed(string productId) => delayed.Contains(productId);

    /// <summary>Whether something is paid for, nobody waits for it, and it is time to bring it. If that fails, it is time again later.</summary>
    public bool IsArrivalDue()
    {
        if (isPurchaseInProgress || !IsOwing || !arrivalPause.IsOver)
        {
            return false;
        }

        arrivalPause = arrivalPause.Next();
        return true;
    }

    public void PurchaseProduct(string productId, PurchaseCallback? cb)
    {
        Report(IapStep.Start, productId);
        CloseDelivered();
        var product = TryGetProduct(productId);
        PurchaseFailureReason? obstacle = m_Controller == null ? PurchaseFailureReason.PurchasingUnavailable
            : IsProductAlreadyOwned(productId) ? PurchaseFailureReason.ExistingPurchasePending
            : isPurchaseInProgress || IsOpen(productId) ? PurchaseFailureReason.Unknown
            : product is not { IsAvailable: true } ? PurchaseFailureReason.ProductUnavailable
            : null;
        if (obstacle is { } reason)
        {
            cb?.Invoke(false, productId, null, reason);
            return;
        }

        // The store may answer inside the call that asks it.
        Begin(productId, cb);
        PreparePayment(productId, isPrepared =>
        {
            if (isPrepared && !IsAwaited())
            {
                End(false, productId, null, PurchaseFailureReason.UserCancelled);
            }
            else if (isPrepared)
            {
                Report(IapStep.Initiate, productId);
                m_Controller!.Purchase(product!);
            }
            else
            {
                DebugUtil.Log("prepare product " + productId + " failed");
                End(false, productId, null, PurchaseFailureReason.Unknown);
            }
        });
    }

    /// <summary>Goes on with one purchase that is paid for but has not arrived, and closes those that have.</summary>
    /// <param name="cb">Always hears of it, even when there is nothing to do.</param>
    /// <param name="productId">The product; any if empty.</param>
    public void VerifyUnfulfilledPayment(PurchaseCallback? cb, string productId)
    {
        foreach (var delivered in unfulfilledPayments.Values.Where(static payment => payment.Status == PaymentStatus.VERIFIED).ToArray())
        {
            FulfillPayment(delivered);
        }

        CloseDelivered();
        if (GetAllProductInfo().Count == 0 || unfulfilledPayments.Count == 0)
        {
            cb?.Invoke(false, productId, null, PurchaseFailureReason.SignatureInvalid);
            return;
        }

        var payment = unfulfilledPayments.Values.FirstOrDefault(payment =>
            payment.IsOwned && !HasGoods(payment) && (productId.Length == 0 || payment.ProductId == productId));
        if (payment != null && isPurchaseInProgress && productInProgress == productId)
        {
            // It is being verified, and who has asked last hears how that ends.
            callback = cb;
            return;
        }

        if (payment == null || isPurchaseInProgress)
        {
            cb?.Invoke(false, productId, null, payment == null ? PurchaseFailureReason.Unknown : PurchaseFailureReason.ExistingPurchasePending);
            return;
        }

        Begin(payment.ProductId, cb);
        VerifyPayment(payment, payment.TransactionId, payment.Receipt);
    }

    public void OnInitialized(IPurchaseStore controller)
    {
        m_Controller = controller;
        SdkContext.Current.StorePrice = productId => TryGetProduct(productId)?.PriceText ?? "";
        DebugUtil.Log($"The store sells {controller.Products.Count} products.");
    }

    public void OnInitializeFailed(string reason) => DebugUtil.LogError("The store can't sell: " + reason);

    public PurchaseProcessing ProcessPurchase(StoreProduct purchase)
    {
        Report(IapStep.Callback, purchase.Id, data: purchase.Receipt);
        delayed.Remove(purchase.Id);
        if (WasDelivered(purchase.TransactionId))
        {
            return PreferenceStore.IsFailing ? PurchaseProcessing.Pending : PurchaseProcessing.Complete;
        }

        if (!NotePurchase(purchase))
        {
            if (purchase.TransactionId.Length == 0)
            {
                callbackActionQueue.Enqueue(() => End(false, purchase.Id, purchase));
            }

            return PurchaseProcessing.Pending;
        }

        // Some think about it for longer than others have patience.
        if (productInProgress == purchase.Id)
        {
            // Delivered twice, the first one is being verified.
            var payment = unfulfilledPayments[purchase.Id];
            if (payment.Status == PaymentStatus.PREPARED)
            {
                VerifyPayment(payment, purchase.TransactionId, purchase.Receipt);
            }

            return PurchaseProcessing.Pending;
        }

        arrivalPause = default;
        Report(IapStep.Callback, purchase.Id, data: "purchase_not_in_progress");
        return PreferenceStore.IsFailing ? PurchaseProcessing.Pending : PurchaseProcessing.Complete;
    }

    public void OnPurchaseFailed(StoreProduct product, PurchaseFailureReason reason)
    {
        Report(IapStep.Failure, product.Id, data: reason.ToString());
        if (reason == PurchaseFailureReason.ExistingPurchasePending)
        {
            delayed.Add(product.Id);
        }
        else
        {
            delayed.Remove(product.Id);
        }

        if (reason == PurchaseFailureReason.DuplicateTransaction && !IsOpen(product.Id))
        {
            Report(IapStep.Failure, product.Id, data: "duplicate_transaction_not_owned");
            callbackActionQueue.Enqueue(() =>
            {
                m_Controller?.ConfirmPendingPurchase(product);
                Report(IapStep.Failure, product.Id, data: "duplicate_transaction_not_owned_confirm");
            });
        }

        End(false, product.Id, product, reason);
    }

    private static void Report(IapStep step, string productId, string paymentId = "", string data = "") =>
        EventManager.Instance.Trigger<IapStepEvent>().Data(step, productId, paymentId, data).Trigger();

    private void Begin(string productId, PurchaseCallback? cb) =>
        (productInProgress, callback, endOfPatience) = (productId, cb, Clock.RealNow + LongestPurchase);

    /// <summary>Whoever has asked for it hears of it, once.</summary>
    private void End(bool success, string productId, StoreProduct? product, PurchaseFailureReason reason = PurchaseFailureReason.Unknown)
    {
        if (productInProgress != productId)
        {
            return;
        }

        var asker = callback;
        (productInProgress, callback) = (null, null);
        asker?.Invoke(success, productId, product, reason);
    }

    private void Update(float _)
    {
        while (callbackActionQueue.TryDequeue(out var action))
        {
            action();
        }
    }

    /// <summary>Gives out what is paid for, and only when that is on the disk, tells server and store that they can close it.</summary>
    private void DoConfirmPendingPurchaseByID(UnfulfilledPayment payment)
    {
        var purchase = GetPurchase(payment);
        StorageManager.Instance.SaveTogether(() =>
        {
            if (!WasDelivered(payment.TransactionId))
            {
                Deliver(purchase);
                Delivered(purchase);
            }
        });
        StorageManager.Instance.UploadSoon();
        arrivalPause = default;
        Close(payment);
        ReportDoubt(purchase.Id);
        End(true, purchase.Id, purchase);
    }

    /// <summary>
    /// Tells server and store that the player has the goods. That waits as long as the disk is full: from it the next start reads a game without them, and
    /// must be able to ask for them again.
    /// </summary>
    private void Close(UnfulfilledPayment payment)
    {
        if (!PreferenceStore.IsFailing)
        {
            payment.Status = PaymentStatus.VERIFIED;
            SaveUnfulfilledPayments();
            FulfillPayment(payment);
            m_Controller?.ConfirmPendingPurchase(GetPurchase(payment));
        }
    }

    /// <summary>Those that could not be closed when they came, if there is room by now.</summary>
    private void CloseDelivered()
    {
        foreach (var delivered in unfulfilledPayments.Values.Where(HasGoods).ToArray())
        {
            Close(delivered);
        }
    }

    private StoreProduct GetPurchase(UnfulfilledPayment payment) =>
        (TryGetProduct(payment.ProductId) ?? new StoreProduct(payment.ProductId)) with { TransactionId = payment.TransactionId, Receipt = payment.Receipt };

    private void DoConfirmPurchaseFailedByID(UnfulfilledPayment payment)
    {
        ReportDoubt(payment.ProductId);
        FulfillPayment(payment);
        End(false, payment.ProductId, TryGetProduct(payment.ProductId));
    }

    /// <summary>Tells whoever looks after the shop of a purchase that has ended under odd circumstances.</summary>
    private void ReportDoubt(string productId)
    {
        if (TryGetProduct(productId) is not { IsAvailable: true })
        {
            Report(IapStep.Failure, productId, data: "not_available_to_purchase");
        }
        else if (!isPurchaseInProgress)
        {
            Report(IapStep.Failure, productId, data: "purchase_not_in_progress");
        }
    }

    /// <summary>The note about it and the goods get into the saved game together.</summary>
    private void Deliver(StoreProduct purchase)
    {
        Saved.DeliveredPurchases.Add(purchase.TransactionId);
        Saved.DeliveredProducts.Add(purchase.TransactionId, purchase.Id);
        try
        {
            Delivering(purchase);
        }
        catch (Exception error)
        {
            Log.Error($"Not everything in '{purchase.Id}' could be given out: {error}");
        }
    }
}
