namespace Velmora.ClientCore.Config;

/// <summary>What a friend brings, and the level that they must pass (row 1).</summary>
public sealed class TableInvite : TableBase
{
    public readonly int id;
    public readonly string Reward = "";
    public readonly int RewardLevel;

    public override int GetID() => id;
}
