using Ostrel.Drawing;
using Ostrel.Templates;

namespace Velmora.Board.View;

/// <summary>A band that runs round the cells of a board. Lengths are counted from the cells' edge outwards.</summary>
public sealed class GroundRim : IAuthoredRecord
{
    public float from;

    public float to;

    /// <summary>How much less far it reaches at the lower edge, where one sees the wall of what it lies on.</summary>
    public float foot;

    /// <summary>How far it is shifted down, for shadows.</summary>
    public float drop;

    public Colour colour = Colour.White;

    /// <summary>The colour at the board's lower end; the same if there is none.</summary>
    public Colour? lowerColour;

    /// <summary>Whether it shines only where the light falls on it, from the upper left.</summary>
    public bool isGloss;
}
