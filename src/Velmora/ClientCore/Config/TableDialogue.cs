namespace Velmora.ClientCore.Config;

/// <summary>A line of a talk. It goes on with <see cref="Dialogue_Next_ID"/>; only the last line has a guide.</summary>
public sealed class TableDialogue : TableBase
{
    public readonly int id;
    public readonly string Dialogue_Des = "";
    public readonly string beizhu = "";
    public readonly int Dialogue_NPC;
    public readonly string Dialogue_NPC_Dir = "";
    public readonly int Dialogue_Next_ID;
    public readonly int Guide_ID;
    public readonly string beizhu2 = "";
    public readonly string beizhu1 = "";
    public readonly string beizhu3 = "";
    public readonly string beizhu4 = "";

    public override int GetID() => id;
}
