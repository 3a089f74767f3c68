/*
 * Row of the "global" table, whose Value stays text whatever it holds.
 */
namespace Velmora.ClientCore.Config;

public sealed class TableGlobal : TableBase
{
    public readonly int id;
    public readonly string Name = "";
    public readonly string Value = "";
    public readonly string Description = "";

    public override int GetID() => id;
}
