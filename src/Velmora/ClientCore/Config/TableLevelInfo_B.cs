namespace Velmora.ClientCore.Config;

public sealed class TableLevelInfo_B : TableBase
{
    public readonly int id;
    public readonly int fileId;
    public readonly int difficulty;

    public override int GetID() => id;
}
