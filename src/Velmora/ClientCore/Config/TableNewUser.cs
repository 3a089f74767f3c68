namespace Velmora.ClientCore.Config;

/// <summary>What a new player starts with (row 1).</summary>
public sealed class TableNewUser : TableBase
{
    public readonly int id;
    public readonly int main_task;
    public readonly int energy;
    public readonly int cash;
    public readonly int coin;
    public readonly int hasFirstLead;
    public readonly int showDailyAwardsLevel;

    public override int GetID() => id;
}
