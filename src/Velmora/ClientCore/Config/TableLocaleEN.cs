namespace Velmora.ClientCore.Config;

public sealed class TableLocaleEN : TableBase
{
    public readonly string key = "";
    public readonly string value = "";
}
