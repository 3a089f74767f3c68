namespace Velmora.ClientCore.Config;

/// <summary>A level, and the file that holds its board. Difficulty 1 is easy, 2 normal, 3 hard.</summary>
public sealed class TableLevelInfo : TableBase
{
    public readonly int id;
    public readonly int fileId;
    public readonly int difficulty;

    public override int GetID() => id;
}
