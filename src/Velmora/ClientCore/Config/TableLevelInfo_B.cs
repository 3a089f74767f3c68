namespace Velmora.ClientCore.Config;

/// <summary>The levels of the second group of players while a test compares two orders.</summary>
public sealed class TableLevelInfo_B : TableBase
{
    public readonly int id;
    public readonly int fileId;
    public readonly int difficulty;

    public override int GetID() => id;
}
