namespace Velmora.ClientCore.Geometry;

/// <summary>The way from a cell to one of its eight neighbours, counter-clockwise in steps of 45 degrees.</summary>
public enum Side
{
    Null = -1,
    Right = 0,
    TopRight = 1,
    Top = 2,
    TopLeft = 3,
    Left = 4,
    BottomLeft = 5,
    Bottom = 6,
    BottomRight = 7,
}
