namespace Velmora.ClientCore.Config;

/// <summary>The letter that thanks for an update (row 1).</summary>
public sealed class TableUpdateReward : TableBase
{
    public readonly int id;
    public readonly string Mail_Title = "";
    public readonly string Mail_Msg = "";
    public readonly int RewardType;
    public readonly int RewardCount;

    public override int GetID() => id;
}
