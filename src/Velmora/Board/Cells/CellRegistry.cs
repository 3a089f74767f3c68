using Velmora.ClientCore.Geometry;

namespace Velmora.Board.Cells;

/// <summary>All cells of the field, and which of them must be left alone.</summary>
internal sealed class CellRegistry
{
    public Dictionary<int2, Slot> All { get; } = [];

    public Dictionary<int2, Slot> Active { get; } = [];

    public HashSet<int2> Occupied { get; } = [];

    public Dictionary<string, HashSet<int2>> ForceOccupied { get; } = [];

    public bool Dirty { get; set; }
}
