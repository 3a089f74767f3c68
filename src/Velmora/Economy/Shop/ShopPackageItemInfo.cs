namespace Velmora.Economy.Shop;

/// <summary>Goods in a package, and how many. Of unlimited lives the count is seconds.</summary>
public sealed record ShopPackageItemInfo(int ItemID, int ItemCount);
