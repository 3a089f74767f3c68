namespace Velmora.ClientCore.Config;

/// <summary>The words behind a key.</summary>
public sealed class TableLocaleEN : TableBase
{
    public readonly string key = "";
    public readonly string value = "";
}
