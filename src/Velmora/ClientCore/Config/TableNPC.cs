namespace Velmora.ClientCore.Config;

/// <summary>A face in the talks; each mood of a person is a row.</summary>
public sealed class TableNPC : TableBase
{
    public readonly int id;
    public readonly string NPC_Name = "";
    public readonly string beizhu = "";
    public readonly string NPC_Res = "";
    public readonly string beizhu1 = "";
    public readonly string beizhu2 = "";

    public override int GetID() => id;
}
