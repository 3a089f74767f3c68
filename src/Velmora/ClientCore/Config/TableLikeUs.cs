namespace Velmora.ClientCore.Config;

/// <summary>When following the page is proposed (row 1).</summary>
public sealed class TableLikeUs : TableBase
{
    public readonly int id;
    public readonly int UnlockLevel;
    public readonly int IntervalHourEachTime;
    public readonly int TheFirstPopLevelNumber;
    public readonly string Reward = "";

    public override int GetID() => id;
}
