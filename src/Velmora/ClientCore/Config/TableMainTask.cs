namespace Velmora.ClientCore.Config;

/// <summary>A chapter: its talks, its pictures, and what its last piece of furniture brings (goods, comma, amount).</summary>
public sealed class TableMainTask : TableBase
{
    public readonly int id;
    public readonly string Task_Type = "";
    public readonly int Task_Get_Dialogue;
    public readonly int Task_Fin_Dialogue;
    public readonly string Task_Rewards_1 = "";
    public readonly string Task_Rewards_2 = "";
    public readonly string Task_Rewards_3 = "";
    public readonly string Chapter_Pic_OriRes = "";
    public readonly string Chapter_Pic_FinRes = "";
    public readonly int Chapter_NPC_ID;
    public readonly int Room_Task_ID;
    public readonly int Task_Next_ID;
    public readonly string beizhu = "";

    public override int GetID() => id;
}
