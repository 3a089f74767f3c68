/*
 * Row of the "layertiled" table; Layer must fit an int to be read.
 */
namespace Velmora.ClientCore.Config;

public sealed class TableLayerTiled : TableBase
{
    public readonly int id;
    public readonly string name = "";
    public readonly int Layer;
    public readonly string nameEn = "";

    public override int GetID() => id;
}
