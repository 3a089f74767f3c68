namespace Velmora.Board.Traits;

/// <summary>Orders its own pictures by the row in which it stands.</summary>
public interface ISortingLayer
{
    void sortingLayer(int layer);
}
