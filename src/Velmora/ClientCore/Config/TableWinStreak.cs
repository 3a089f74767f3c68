namespace Velmora.ClientCore.Config;

/// <summary>The boosters that a level starts with after one, two and three wins in a row.</summary>
public sealed class TableWinStreak : TableBase
{
    public readonly int id;
    public readonly string rewardType = "";
    public readonly string rewardCount = "";
    public readonly string desc = "";

    public override int GetID() => id;
}
