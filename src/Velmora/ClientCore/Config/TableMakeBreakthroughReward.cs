namespace Velmora.ClientCore.Config;

/// <summary>A box of the medal pass, and the medals that open it.</summary>
public sealed class TableMakeBreakthroughReward : TableBase
{
    public readonly int id;
    public readonly string name = "";
    public readonly int conditionArgument;
    public readonly int rewardGroupId;
    public readonly string desc = "";

    public override int GetID() => id;
}
