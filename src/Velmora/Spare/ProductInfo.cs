/*
 * Turns a product into five texts and back, in the order id, type, price, description, title. That
 * isn't the constructor's order, so Encode and Decode must be changed together. After decoding,
 * localePrice is empty.
 */
using System.Globalization;
using Velmora.ClientCore.Plugins;

namespace Velmora.Spare;

/// <summary>What a native store sells. It travels as five texts.</summary>
public sealed record ProductInfo(string productId, string title, string description, int price, int productType = Constants.kProductTypeConsume)
{
    private const int Length = 5;

    /// <summary>As the player reads it. It doesn't travel.</summary>
    public string localePrice { get; init; } = "";

    /// <summary>Null where fewer than five texts are left.</summary>
    public static ProductInfo? Decode(string[] str, int startIndex) => str.Length < startIndex + Length
        ? null
        : new ProductInfo(str[startIndex], str[startIndex + 4], str[startIndex + 3], ToNumber(str[startIndex + 2]), ToNumber(str[startIndex + 1]));

    /// <summary>
    /// The last chunk may hold fewer than five texts; Decode gives null for it and OfType drops it.
    /// Twelve texts from index 0 thus give two products.
    /// </summary>
    public static List<ProductInfo> DecodeMany(string[] str, int startIndex) =>
        [.. str.Skip(startIndex).Chunk(Length).Select(static texts => Decode(texts, 0)).OfType<ProductInfo>()];

    public string[] Encode() => [productId, ToText(productType), ToText(price), description, title];

    public override string ToString() => FormattableString.Invariant(
        $"[ProductInfo id:{productId} title:{title} price:{price} localePrice:{localePrice} type:{productType} description:{description}]");

    /// <summary>
    /// Throws on a text that isn't a whole number, so one such price ends DecodeMany without a
    /// list.
    /// </summary>
    private static int ToNumber(string text) => int.Parse(text, CultureInfo.InvariantCulture);

    private static string ToText(int number) => number.ToString(CultureInfo.InvariantCulture);
}
