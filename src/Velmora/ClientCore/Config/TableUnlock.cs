/*
 * Holds one row about an unlock, keyed by its id.
 */
namespace Velmora.ClientCore.Config;

public sealed class TableUnlock : TableBase
{
    public readonly int id;
    public readonly string Guide_Unlock = "";
    public readonly int Guide_Type_Conf;
    /// <summary>
    /// Text here, while TableRoomTask has an int of this name.
    /// </summary>
    public readonly string Task_Fin_Dialogue = "";
    public readonly string Task_Next_ID = "";

    public override int GetID() => id;
}
