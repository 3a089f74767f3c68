using System.Text.Encodings.Web;
using System.Text.Json;
using System.Text.Json.Nodes;
using Ostrel.Hosting;
using Ostrel.Preferences;
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Utilities;

namespace Velmora.Net.Purchases;

/// <content>What is written down of purchases, so that each of them arrives even if the game ends in the middle.</content>
public sealed partial class IAPManager
{
    private static readonly JsonSerializerOptions Format = new() { Encoder = JavaScriptEncoder.UnsafeRelaxedJsonEscaping };

    /// <summary>At most one for each product, the oldest first.</summary>
    private readonly OrderedDictionary<string, UnfulfilledPayment> unfulfilledPayments = [];

    private static StorageCommon Saved => StorageManager.Instance.GetStorage<StorageCommon>();

    /// <summary>Whether something is being bought, or is paid for and has not arrived. Nobody else plays here before that.</summary>
    public bool IsOwing => isPurchaseInProgress || unfulfilledPayments.Values.Any(static payment => payment.IsOwned);

    /// <summary>Whether the store has taken money for which the player has got nothing yet.</summary>
    public bool IsProductAlreadyOwned(string productId) => IsOpen(productId) && !HasGoods(unfulfilledPayments[productId]);

    /// <summary>Writes down what the store has sold and not delivered yet.</summary>
    public void AskStore() => ImportPurchases(VornixNativeBridge.getPurchases());

    /// <summary>Gives the server's name to a payment that has none: one that only the store has told of. Of several the one counts that is known to be for this purchase.</summary>
    /// <param name="transactionId">The purchase that the server has verified for it, if any: then it is for no other.</param>
    public void SetUnfulfilledPaymentId(string productId, string paymentId, string transactionId = "")
    {
        if (productId.Length == 0 || paymentId.Length == 0)
        {
            DebugUtil.LogError($"SetUnfulfilledPaymentId error productId : {productId} paymentId : {paymentId}");
        }
        else if (unfulfilledPayments.TryGetValue(productId, out var payment)
            && (transactionId.Length > 0 ? transactionId == payment.TransactionId : payment.PaymentId.Length == 0))
        {
            payment.PaymentId = paymentId;
            SaveUnfulfilledPayments();
        }
    }

    /// <summary>
    /// Brings over the purchases of a saved game that the player gives up: he has paid for them, whichever of his games he goes on with. Those that are not
    /// in the present one are given again.
    /// </summary>
    public void BringOver(StorageCommon other)
    {
        foreach (var (transactionId, productId) in other.DeliveredProducts)
        {
            if (!Saved.DeliveredPurchases.Contains(transactionId))
            {
                Deliver((TryGetProduct(productId) ?? new StoreProduct(productId)) with { TransactionId = transactionId });
            }
            else if (!Saved.DeliveredProducts.ContainsKey(transactionId))
            {
                // The goods came with a copy of somebody else's game. From now on they belong to this player, too.
                Saved.DeliveredProducts.Add(transactionId, productId);
            }
        }
    }

    private void SaveUnfulfilledPayments() => Utils.SaveToLocal(StorageManager.UnfulfilledPaymentsKey, JsonSerializer.Serialize(unfulfilledPayments, Format));

    private void LoadUnfulfilledPayments()
    {
        string text = Utils.ReadFromLocal(StorageManager.UnfulfilledPaymentsKey, "");
        if (text.Length == 0)
        {
            return;
        }

        bool isDamaged = false;
        try
        {
            foreach (var (product, element) in JsonNode.Parse(text)!.AsObject())
            {
                isDamaged |= !TryRead(product, element);
            }
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException or NullReferenceException)
        {
            Log.Error($"'{StorageManager.UnfulfilledPaymentsKey}' holds no payments: {error.Message}");
            isDamaged = true;
        }

        if (isDamaged)
        {
            PreferenceStore.Set(StorageManager.UnfulfilledPaymentsKey + ".damaged", PreferenceStore.GetText(StorageManager.UnfulfilledPaymentsKey));
        }
    }

    private bool TryRead(string product, JsonNode? element)
    {
        try
        {
            var payment = element.Deserialize<UnfulfilledPayment>()!;
            if (payment is { IsOwned: true, TransactionId.Length: 0 })
            {
                // No server verifies it, and it would block its product for good.
                Log.Warning($"A payment for '{product}' has no order and is forgotten.");
                return true;
            }

            // The saved game knows best: the two are written one after the other, and the game may have been killed in between.
            if (HasGoods(payment))
            {
                payment.Status = PaymentStatus.VERIFIED;
            }

            unfulfilledPayments[product] = payment;
            return true;
        }
        catch (Exception error) when (error is JsonException or NullReferenceException)
        {
            Log.Error($"The payment for '{product}' can't be read: {error.Message}");
            return false;
        }
    }

    private void ImportPurchases(string purchases)
    {
        try
        {
            foreach (var element in JsonNode.Parse(purchases)!.AsArray())
            {
                ImportPurchase(element);
            }
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException or NullReferenceException)
        {
            Log.Error($"The store's list of purchases can't be read: {error.Message}");
        }
    }

    private void ImportPurchase(JsonNode? element)
    {
        try
        {
            var purchase = JsonNode.Parse((string)element!["json"]!)!;
            string product = (string)purchase["productId"]!, order = (string)purchase["orderId"]!;
            string receipt = JsonSerializer.Serialize(new Receipt("GooglePlay", order, element.ToJsonString(Format)), Format);
            if (!WasDelivered(order))
            {
                NotePurchase(new StoreProduct(product) { TransactionId = order, Receipt = receipt });
            }
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException or NullReferenceException or ArgumentNullException)
        {
            Log.Error($"One of the store's purchases can't be read: {error.Message}");
        }
    }

    private bool WasDelivered(string transactionId) => transactionId.Length > 0
        && (Saved.DeliveredPurchases.Contains(transactionId)
            || unfulfilledPayments.Values.Any(payment => payment.Status == PaymentStatus.VERIFIED && payment.TransactionId == transactionId));

    /// <summary>Whether a purchase of it is paid for that neither server nor store may forget yet. Another one has no place beside it.</summary>
    private bool IsOpen(string productId) => unfulfilledPayments.TryGetValue(productId, out var payment) && payment.IsOwned;

    /// <summary>Whether the player has the goods of what still counts as owed to him.</summary>
    private bool HasGoods(UnfulfilledPayment payment) => payment.IsOwned && WasDelivered(payment.TransactionId);

    /// <summary>Writes down that something is paid for; it is on the disk when this returns.</summary>
    /// <returns>
    /// False while another purchase of the product waits for its goods, or when this one has no order yet. The store has to keep it until then.
    /// </returns>
    private bool NotePurchase(StoreProduct purchase)
    {
        if (purchase.TransactionId.Length == 0
            || (unfulfilledPayments.TryGetValue(purchase.Id, out var payment) && payment.IsOwned && payment.TransactionId != purchase.TransactionId))
        {
            return false;
        }

        if (payment is not { Status: PaymentStatus.PREPARED or PaymentStatus.BEFORE_VERIFIED })
        {
            payment = unfulfilledPayments[purchase.Id] = new UnfulfilledPayment { ProductId = purchase.Id };
        }

        // A store lists a purchase in another way than it delivers it, but the server knows the buyer by the very receipt that it has seen.
        if (payment.Status == PaymentStatus.PREPARED)
        {
            (payment.TransactionId, payment.Receipt) = (purchase.TransactionId, purchase.Receipt);
            SaveUnfulfilledPayments();
        }

        PreferenceStore.Save();
        return true;
    }
}
