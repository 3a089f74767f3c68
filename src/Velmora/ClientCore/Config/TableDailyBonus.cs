namespace Velmora.ClientCore.Config;

public sealed class TableDailyBonus : TableBase
{
    public readonly int id;
    public readonly string GoodsID = "";
    public readonly string GoodsCount = "";

    public override int GetID() => id;
}
