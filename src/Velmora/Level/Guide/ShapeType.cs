namespace Velmora.Level.Guide;

/// <summary>How a row of the table describes a figure.</summary>
public enum ShapeType
{
    /// <summary>As cells that belong to it or don't.</summary>
    BoxCollection = 1,

    /// <summary>As a box that stands on the half of a disc.</summary>
    BoxAndHalfCircle = 2,

    /// <summary>As a box of the size of a picture.</summary>
    SpriteIntoWholeBox = 3,
}
