/*
 * Describes a room by text alone apart from its numeric key; the text fields start empty rather
 * than null, so an unset one has length zero.
 */
namespace Velmora.ClientCore.Config;

/// <summary>A room, and from where it is looked at.</summary>
public sealed class TableRoom : TableBase
{
    public readonly int id;
    public readonly string Room_Name = "";
    public readonly string beizhu = "";
    public readonly string Room_Des = "";
    public readonly string beizhu2 = "";
    public readonly string Room_Mod_Res = "";
    public readonly string Room_Camera = "";
    public readonly string Camera_Anim = "";
    public readonly string Blueprint_Res = "";

    public override int GetID() => id;
}
