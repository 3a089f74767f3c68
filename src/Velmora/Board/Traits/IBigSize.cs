namespace Velmora.Board.Traits;

/// <summary>
/// Covers a square of cells and stands in the top left one, which the others name as their colonizer. Its template places the icon
/// in the middle of the square.
/// </summary>
public interface IBigSize
{
    /// <summary>How many cells the square is wide.</summary>
    int GetSize() => 2;
}
