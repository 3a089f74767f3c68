using Velmora.Board.Cells;

namespace Velmora.Board.Traits;

/// <summary>A special piece: a tap sets it off.</summary>
public interface IBomb : IDestroyable
{
    void Explode();

    /// <summary>The cells that it would hit, or null where that can't be said.</summary>
    List<Slot>? GetExplodeScope();
}
