namespace Velmora.ClientCore.Config;

public sealed class TableRewardPack : TableBase
{
    public readonly int id;
    public readonly string goodsType = "";
    public readonly string goodsCount = "";
    public readonly string randomStep = "";
    public readonly string randomWeight = "";
    public readonly string desc = "";

    public override int GetID() => id;
}
