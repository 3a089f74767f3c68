namespace Velmora.ClientCore.Config;

public sealed class TableSound : TableBase
{
    public readonly int id;
    public readonly string Sound_Res = "";
    public readonly string Sound_Name = "";
    public readonly string Sound_Type = "";
    public readonly string beizhu = "";
    public readonly string beizhu1 = "";
    public readonly string beizhu2 = "";

    public override int GetID() => id;
}
