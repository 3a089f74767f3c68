namespace Velmora.ClientCore.Config;

public sealed class TableMakeBreakthrough : TableBase
{
    public readonly int id;
    public readonly string name = "";
    public readonly int rewardType;
    public readonly int rewardCount;
    public readonly string desc = "";
    public readonly int conditionArgument;

    public override int GetID() => id;
}
