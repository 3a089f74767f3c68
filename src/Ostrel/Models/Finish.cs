namespace Ostrel.Models;

/// <summary>How a surface takes light. The shader knows these numbers.</summary>
public enum Finish
{
    Matte,
    Fabric,
    Wood,
    Satin,
    Gloss,
    Metal,

    /// <summary>Unlit, and throws no shadow: lamp shades, the view from a window.</summary>
    Glow,
}
