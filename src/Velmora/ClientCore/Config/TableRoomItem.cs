/*
 * Holds the price and styles of one piece of furniture, keyed by the id that its TableRoomTask
 * shares, so the two ids have to change together.
 */
namespace Velmora.ClientCore.Config;

/// <summary>A piece of furniture, its price and its styles.</summary>
public sealed class TableRoomItem : TableBase
{
    public readonly int id;
    public readonly string Room_Item_Name = "";
    public readonly string beizhu = "";
    public readonly string Room_Item_Coupon_Type = "";
    public readonly int Room_Item_Coupon_Price;
    public readonly string Room_Item_Style_ID = "";
    public readonly int Room_Item_Fin_Time;
    public readonly int Room_Item_Animation;

    public override int GetID() => id;
}
