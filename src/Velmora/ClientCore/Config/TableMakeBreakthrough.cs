namespace Velmora.ClientCore.Config;

/// <summary>The medals for a win at the first, second, third and a later try (1001 to 1004).</summary>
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
