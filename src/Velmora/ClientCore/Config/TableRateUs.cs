namespace Velmora.ClientCore.Config;

/// <summary>When rating the game is proposed (row 1).</summary>
public sealed class TableRateUs : TableBase
{
    public readonly int id;
    public readonly int UnlockLevel;
    public readonly int IntervalHourEachTime;
    public readonly int TheFirstPopLevelNumber;

    public override int GetID() => id;
}
