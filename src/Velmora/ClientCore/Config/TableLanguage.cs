namespace Velmora.ClientCore.Config;

/// <summary>Texts of the first version that are still asked for by number.</summary>
public sealed class TableLanguage : TableBase
{
    public readonly int id;
    public readonly string CH = "";
    public readonly string EN = "";
    public readonly string notes = "";

    public override int GetID() => id;
}
