using Velmora.ClientCore.Geometry;

namespace Velmora.Board.Designs;

/// <summary>Says in which cells a kind of piece may be generated.</summary>
public abstract class GeneratedChipController
{
    public abstract bool CanItBeGenerated(int2 position);
}
