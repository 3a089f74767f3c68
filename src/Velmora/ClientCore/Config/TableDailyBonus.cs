namespace Velmora.ClientCore.Config;

/// <summary>One day of the seven-day calendar; the lists are separated by commas.</summary>
public sealed class TableDailyBonus : TableBase
{
    public readonly int id;
    public readonly string GoodsID = "";
    public readonly string GoodsCount = "";

    public override int GetID() => id;
}
