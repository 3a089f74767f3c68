namespace Velmora.ClientCore.Config;

public sealed class TableLanguage : TableBase
{
    public readonly int id;
    public readonly string CH = "";
    public readonly string EN = "";
    public readonly string notes = "";

    public override int GetID() => id;
}
