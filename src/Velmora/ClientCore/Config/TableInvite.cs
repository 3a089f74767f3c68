namespace Velmora.ClientCore.Config;

public sealed class TableInvite : TableBase
{
    public readonly int id;
    public readonly string Reward = "";
    public readonly int RewardLevel;

    public override int GetID() => id;
}
