/*
 * Holds one row of the shop, keyed by id for code that knows it only as a TableBase.
 */
namespace Velmora.ClientCore.Config;

/// <summary>What money buys. Prices are in dollars; packages list their goods with commas.</summary>
public sealed class TableShop : TableBase
{
    public readonly int id;
    public readonly string note = "";
    public readonly string name = "";
    public readonly string description = "";
    public readonly string bundle_name = "";
    /// <summary>
    /// Kept as text, so it has to be parsed before any arithmetic.
    /// </summary>
    public readonly string price = "";
    public readonly string discount = "";
    public readonly int amount;
    public readonly string item_type = "";
    /// <summary>
    /// Text, as a package lists several amounts here, whereas amount is a single number.
    /// </summary>
    public readonly string item_amount = "";
    public readonly string product_id = "";
    public readonly string product_id_ios = "";
    public readonly int best_deal;
    public readonly bool show_in_shop;

    public override int GetID() => id;
}
