namespace Velmora.ClientCore.Config;

/// <summary>A spot to furnish, and the spots that it opens. It has the same id as its <see cref="TableRoomItem"/>.</summary>
public sealed class TableRoomTask : TableBase
{
    public readonly int id;
    public readonly int Task_Main_ID;
    public readonly int Task_Room;
    public readonly int Task_Get_Dialogue;
    public readonly int Task_Fin_Dialogue;
    public readonly string Task_Type = "";
    public readonly int Task_Type_Conf;
    public readonly string Task_Icon = "";
    public readonly string Task_Rewards_1 = "";
    public readonly string Task_Rewards_2 = "";
    public readonly string Task_Rewards_3 = "";
    public readonly string Task_Next_ID = "";
    public readonly string beizhu = "";
    public readonly string Room_Original_name = "";

    public override int GetID() => id;
}
