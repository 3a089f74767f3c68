namespace Velmora.ClientCore.Config;

public sealed class TableWinStreak : TableBase
{
    public readonly int id;
    public readonly string rewardType = "";
    public readonly string rewardCount = "";
    public readonly string desc = "";

    public override int GetID() => id;
}
