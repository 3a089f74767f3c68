namespace Velmora.Pieces.Traits;

/// <summary>Orders its own pictures by the row in which it stands.</summary>
public interface ISortingLayer
{
    void sortingLayer(int layer);
}
