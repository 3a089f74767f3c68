/*
 * Keeps the products in one list that doesn't depend on the StoreManager on which the methods are
 * called.
 */
using Ostrel.Hosting;
using Velmora.Economy.Wallet;

namespace Velmora.Spare;

/// <summary>What a phone's store has told of its products.</summary>
public static class LocalProducts
{
    private static readonly PerGame<List<LocalProductInfo>> Known = new(static () => []);

    extension(StoreManager store)
    {
        public void AddLocalProduct(LocalProductInfo product) => Known.Value.Add(product);

        // The first one added wins among equal ids; null when none fits.
        public LocalProductInfo? GetLocalProduct(string storeId) => Known.Value.Find(product => product.id == storeId);
    }
}
