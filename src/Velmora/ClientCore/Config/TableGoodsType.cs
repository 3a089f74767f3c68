/*
 * Row of the "goodstype" table, looked up by its id.
 */
namespace Velmora.ClientCore.Config;

public sealed class TableGoodsType : TableBase
{
    public readonly int id;
    public readonly string name = "";

    public override int GetID() => id;
}
