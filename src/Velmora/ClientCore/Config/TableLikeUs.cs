namespace Velmora.ClientCore.Config;

public sealed class TableLikeUs : TableBase
{
    public readonly int id;
    public readonly int UnlockLevel;
    public readonly int IntervalHourEachTime;
    public readonly int TheFirstPopLevelNumber;
    public readonly string Reward = "";

    public override int GetID() => id;
}
