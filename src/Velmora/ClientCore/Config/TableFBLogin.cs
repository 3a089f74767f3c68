namespace Velmora.ClientCore.Config;

/// <summary>When connecting to Facebook is proposed (row 1).</summary>
public sealed class TableFBLogin : TableBase
{
    public readonly int id;
    public readonly int UnlockLevel;
    public readonly int IntervalHourEachTime;
    public readonly int TheFirstPopLevelNumber;
    public readonly string Reward = "";

    public override int GetID() => id;
}
