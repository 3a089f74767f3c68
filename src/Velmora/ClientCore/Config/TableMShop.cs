namespace Velmora.ClientCore.Config;

/// <summary>What coins buy: 1000 to 1006 boosters, 1007 lives, 2001 to 2005 moves. The lists are separated by bars.</summary>
public sealed class TableMShop : TableBase
{
    public readonly int id;
    public readonly string name = "";
    public readonly string itemID = "";
    public readonly string itemNum = "";
    public readonly string des = "";
    public readonly int price;
    public readonly string use_des = "";
    public readonly string unlock_des = "";

    public override int GetID() => id;
}
