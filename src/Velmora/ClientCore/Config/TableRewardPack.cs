namespace Velmora.ClientCore.Config;

/// <summary>Things of which one is drawn by weight. An amount is a number, or two with a comma between which the steps lie.</summary>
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
