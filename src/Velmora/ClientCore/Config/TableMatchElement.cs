namespace Velmora.ClientCore.Config;

/// <summary>
/// A kind of piece that levels name. <see cref="destroyType"/>: 0 nothing clears it, 1 only a hit on its own
/// cell, 2 a clear beside it as well.
/// </summary>
public sealed class TableMatchElement : TableBase
{
    public readonly int id;
    public readonly string name = "";
    public readonly string goalIcon = "";
    public readonly string icon = "";
    public readonly string size = "";
    public readonly int destroyType;
    public readonly string eType = "";
    public readonly string layerName = "";
    public readonly int layer;
    public readonly int defaultShowLayer;
    public readonly string collection = "";
    public readonly string prefabName = "";
    public readonly string goalEditor = "";
    public readonly string slotEditor = "";
    public readonly string EleInnerWeightEditor = "";
    public readonly string EleInnerWeightGroupType = "";

    public override int GetID() => id;
}
