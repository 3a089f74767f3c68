namespace Velmora.ClientCore.Config;

/// <summary>The offers for the second group of players while a test compares two sets.</summary>
public sealed class TableMShop_B : TableBase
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
