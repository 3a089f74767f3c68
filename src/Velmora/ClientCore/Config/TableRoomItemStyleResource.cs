namespace Velmora.ClientCore.Config;

/// <summary>A style of a piece of furniture.</summary>
public sealed class TableRoomItemStyleResource : TableBase
{
    public readonly int id;
    public readonly string Room_Item_Style_Pic_Res = "";
    public readonly string Room_Item_Style_Mod_Res = "";

    public override int GetID() => id;
}
