/*
 * Buys one pack of coins and checks that the server hears of each step in order, and of the price
 * at the end.
 */
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Tests.Economy;

namespace Velmora.Tests.Analytics;

public sealed class PurchaseReportTests : IDisposable
{
    private readonly KillableShop shop = new();

    public void Dispose() => shop.Dispose();

    [Fact]
    public void EachStepOfAPurchaseIsReported()
    {
        shop.Buy("velmora.coins1");
        // Drops only what came before the first purchase report; the change of coins in between
        // stays.
        string[] reports = [.. shop.Online.Server.ReadReports((long)StorageManager.Instance.GetStorage<StorageCommon>().PlayerId).SkipWhile(static line => !line.StartsWith("iap", StringComparison.Ordinal))];
        // Cuts each line at its first comma or quotation mark, so that ids that vary are not
        // compared.
        Assert.Equal(
            [
                "iap_detail: IAP_STEP_START", "iap_detail: IAP_STEP_PREPARE", "iap_detail: IAP_STEP_INITIATE", "iap_detail: IAP_STEP_CALLBACK",
                "iap_detail: IAP_STEP_VERIFY", "item_change: ITEM_COIN", "iap_event: transaction_id", "iap_detail: IAP_STEP_FULFILL",
            ],
            reports.Select(static line => line.Split(',', '"')[0].Trim()));
        // The purchase itself is second to last, before the step that fulfils it.
        Assert.EndsWith(
            ", product_id \"velmora.coins1\", product_count 500, price_local 0.99, price_currency \"USD\", price_us_cents 99", reports[^2], StringComparison.Ordinal);
    }
}
