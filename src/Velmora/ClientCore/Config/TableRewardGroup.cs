namespace Velmora.ClientCore.Config;

/// <summary>What a chest draws: one thing from each of its packs.</summary>
public sealed class TableRewardGroup : TableBase
{
    public readonly int id;
    public readonly string reward_Pack_Group = "";
    public readonly string roll_Times = "";

    public override int GetID() => id;
}
