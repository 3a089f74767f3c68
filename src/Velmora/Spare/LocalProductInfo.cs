namespace Velmora.Spare;

/// <summary>What a phone's store writes beside a product, in the player's language and currency.</summary>
public sealed record LocalProductInfo(
    string id, string localizedTitle, string localizedDescription, string isoCurrencyCode, decimal localizedPrice, string localizedPriceString);
