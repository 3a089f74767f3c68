namespace Velmora.Pieces.Traits;

/// <summary>Covers a square of cells; it stands in the top left one.</summary>
public interface IBigSize
{
    int GetSize();
}
