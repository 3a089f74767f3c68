/*
 * Plays a store for the purchase code, with a dialog in place of a payment. Initialize must come
 * first: it sets the listener, describes the products and delivers the sales left from earlier
 * runs. Purchase asks the player, and the mood in the settings then decides how it ends. Sell
 * writes a sale to the file before Deliver hands it to the listener, and it stays in pending until
 * ConfirmPendingPurchase removes it. Delayed deliveries wait in later, which a timer works off.
 */
using System.Globalization;
using System.Text.Json;
using Ostrel.Hosting;
using Ostrel.Timing;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Timing;
using Velmora.Net.Purchases;

namespace Velmora.Economy.Shop;

/// <summary>
/// Takes the place of a store where there is none, and says so: no money is charged. Like a real one it remembers by itself what was paid for, and
/// delivers that at every start until it is confirmed.
/// </summary>
/// <param name="ask">Asks the player whether he wants to pay; <see cref="DialogAnswer.Ok"/> means yes.</param>
public sealed class TestStore(Func<StoreProduct, Showing> ask) : IPurchaseStore
{
    private const double LongWait = 8;
    private const double LateDelivery = 20;

    /// <summary>
    /// Kept in memory only: what waits here is gone when the game ends, while sales in pending are
    /// read again at the next start.
    /// </summary>
    private readonly List<(double Time, Action Action)> later = [];
    private readonly List<Sale> pending = ReadPending();

    private IStoreListener? listener;

    public IReadOnlyList<StoreProduct> Products { get; private set; } = [];

    private static string SalesFile => Path.Combine(RunningGame.Current.Host.DataFolder, "TestStore.json");

    private static TestStoreMood Mood => ConfigurationController.Instance.TestStore;

    /// <summary>
    /// Lists the unconfirmed sales. The inner object is serialised to text before the outer one, so
    /// a reader has to parse twice.
    /// </summary>
    public string GetPurchases() => JsonSerializer.Serialize(
        pending.Select(static sale => new { json = JsonSerializer.Serialize(new { orderId = sale.Transaction, productId = sale.Product }) }));

    public void Initialize(IStoreListener listener, IReadOnlyList<string> productIds)
    {
        this.listener = listener;
        // Before OnInitialized, which hands this store to the listener, and before the deliveries,
        // which look their product up in Products.
        Learn(productIds);
        TimerManager.Instance.AddDelegate(_ => RunDue());
        listener.OnInitialized(this);
        // A copy, because Deliver may confirm the sale and so remove it from pending during the
        // loop.
        foreach (var sale in pending.ToArray())
        {
            Deliver(sale);
        }
    }

    public void Learn(IReadOnlyList<string> productIds) => Products = [.. productIds.Select(TryDescribe).OfType<StoreProduct>()];

    public void Purchase(StoreProduct product) => ask(product).Then(answer =>
    {
        if (answer is not DialogAnswer.Ok)
        {
            listener!.OnPurchaseFailed(product, PurchaseFailureReason.UserCancelled);
            return;
        }

        // Read after each answer, so a changed setting counts from the next purchase on.
        switch (Mood)
        {
            case TestStoreMood.Fails:
                listener!.OnPurchaseFailed(product, PurchaseFailureReason.PaymentDeclined);
                break;
            case TestStoreMood.Waits:
                // The sale is made only when the wait is over: whoever quits within the 8 seconds
                // has bought nothing.
                After(LongWait, () => Deliver(Sell(product)));
                break;
            case TestStoreMood.DeliversLate:
                // Sold at once and reported as pending, then delivered 20 seconds later. If the
                // game ends in between, the sale is in the file and comes at the next start.
                var late = Sell(product);
                listener!.OnPurchaseFailed(product, PurchaseFailureReason.ExistingPurchasePending);
                After(LateDelivery, () => Deliver(late));
                break;
            case TestStoreMood.DeliversTwice:
                // Both deliveries carry the same transaction, by which the listener can tell that
                // the second is no new purchase.
                var twice = Sell(product);
                Deliver(twice);
                Deliver(twice);
                break;
            default:
                Deliver(Sell(product));
                break;
        }
    });

    public void ConfirmPendingPurchase(StoreProduct product)
    {
        // Without a transaction, every pending sale of the product is confirmed; with one, just
        // that sale.
        pending.RemoveAll(sale => sale.Product == product.Id && (product.TransactionId.Length == 0 || sale.Transaction == product.TransactionId));
        WritePending();
    }

    private static StoreProduct? TryDescribe(string productId)
    {
        // A product without a row or a readable price gives null, which Learn leaves out of
        // Products.
        if (PurchasedGoods.TryGetRow(productId) is not { } row || ShopPackageInfo.TryRead(row) is not { } info)
        {
            return null;
        }

        string title = info.IsPackage
            ? LocaleConfigManager.Instance.GetLocalizedString(info.PackageName)
            : LocaleConfigManager.Instance.GetLocalizedStringWithFormat("&key.UI_TEST_STORE_Coins", info.CoinNumber.ToString("N0", CultureInfo.CurrentCulture));
        return new StoreProduct(productId, title, info.Price, "$" + info.Price.ToString(CultureInfo.InvariantCulture), "USD");
    }

    private static List<Sale> ReadPending()
    {
        try
        {
            var sales = File.Exists(SalesFile) ? JsonSerializer.Deserialize<List<Sale?>>(File.ReadAllText(SalesFile)) ?? [] : [];
            // The file may hold null entries or lack a field, whatever the types say; such sales
            // are dropped.
            return [.. sales.OfType<Sale>().Where(static sale => !string.IsNullOrEmpty(sale.Product) && !string.IsNullOrEmpty(sale.Transaction))];
        }
        catch (Exception error) when (error is JsonException or IOException or UnauthorizedAccessException)
        {
            Log.Error($"The test store has forgotten its sales: {error.Message}");
            return [];
        }
    }

    private void Deliver(Sale sale)
    {
        // A sale can outlive its row in the table. It is delivered with its bare id then, so that
        // what was paid for isn't lost.
        var product = Products.FirstOrDefault(product => product.Id == sale.Product) ?? new StoreProduct(sale.Product);
        var purchase = product with { TransactionId = sale.Transaction, Receipt = JsonSerializer.Serialize(sale) };
        // With another answer the sale stays pending until the listener confirms it, or comes
        // again at the next start.
        if (listener!.ProcessPurchase(purchase) == PurchaseProcessing.Complete)
        {
            ConfirmPendingPurchase(purchase);
        }
    }

    private Sale Sell(StoreProduct product)
    {
        // Time and a random number keep two sales of the same product apart.
        var sale = new Sale(product.Id, $"TEST.{Clock.UtcNow.Ticks}.{Dice.Range(100_000, 1_000_000)}");
        pending.Add(sale);
        WritePending();
        return sale;
    }

    private void After(double seconds, Action action) => later.Add((Clock.Now + seconds, action));

    private void RunDue()
    {
        // Looks at the head of the list alone, so actions run in the order they were added, at
        // most one for each call.
        if (later.Count > 0 && later[0].Time <= Clock.Now)
        {
            var (_, action) = later[0];
            // Removed before it runs, so that an action that throws isn't run again.
            later.RemoveAt(0);
            action();
        }
    }

    private void WritePending()
    {
        try
        {
            // Written beside the old file and then moved over it, so a write that breaks off
            // leaves the earlier sales readable.
            File.WriteAllText(SalesFile + ".new", JsonSerializer.Serialize(pending));
            File.Move(SalesFile + ".new", SalesFile, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The test store can't write down its sales: {error.Message}");
        }
    }

    /// <summary>One purchase. It is the receipt, too.</summary>
    private sealed record Sale(string Product, string Transaction);
}
