/*
 * Row of the "decorsound" table; a column that is absent or null leaves the field's default.
 */
namespace Velmora.ClientCore.Config;

public sealed class TableDecorSound : TableBase
{
    public readonly int id;
    public readonly int Sound_ID;
    public readonly string Sound_Type = "";
    public readonly string beizhu = "";
    public readonly string beizhu1 = "";

    public override int GetID() => id;
}
