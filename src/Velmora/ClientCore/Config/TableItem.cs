/*
 * Row of the "item" table; when ids repeat, lookup by id finds the first row.
 */
namespace Velmora.ClientCore.Config;

public sealed class TableItem : TableBase
{
    public readonly int id;
    public readonly string Item_Name = "";
    public readonly string Item_Des = "";
    public readonly int Item_Price;
    public readonly string Item_Res = "";

    public override int GetID() => id;
}
