using Ostrel.Drawing;
using Ostrel.Scenes;
using Velmora.Board.Contents;
using Velmora.Board.Traits;

namespace Velmora.Board.Cells;

/// <content>What is drawn over what.</content>
public sealed partial class Slot
{
    /// <summary>Pictures of a row stand in front of those in the rows below it.</summary>
    private const int OrdersARow = 30;

    /// <summary>What lies over a piece lies over what belongs to its cell, too.</summary>
    private const int CoverOrder = 10;
    private const int CageOrder = 20;

    /// <summary>What is drawn larger than a cell stands in front of so many rows above.</summary>
    private const int RowsOfLargePieces = 2;

    /// <summary>What belongs to cells is drawn over the pieces of ten rows.</summary>
    private const int ModifierRows = 10;

    /// <summary>Orders the pictures below an object by its row, and among themselves by their place in the tree.</summary>
    public static void SetRenderOrderLayer(Scenode piece, int y, int innerLayer)
    {
        int order = innerLayer + OrdersARow * y;
        foreach (var picture in piece.GetAll<Visual>())
        {
            picture.Order = order++;
        }
    }

    private void Order(IChip piece)
    {
        if (piece is ISortingLayer sorted)
        {
            sorted.sortingLayer(y);
        }
        else
        {
            SetRenderOrderLayer(piece.Node, piece is IBomb or IBigSize ? y + RowsOfLargePieces : y, 0);
        }
    }
}
