/*
 * Row of the "localization_decor" table, found by number through GetID; key is plain data here and
 * TableManager builds no index on it.
 */
namespace Velmora.ClientCore.Config;

public sealed class TableLocalization_Decor : TableBase
{
    public readonly int id;
    public readonly string table = "";
    public readonly string colum = "";
    public readonly string num = "";
    public readonly string key = "";
    public readonly string content = "";
    public readonly string content_zh = "";
    public readonly string temp1 = "";
    public readonly string temp2 = "";

    public override int GetID() => id;
}
