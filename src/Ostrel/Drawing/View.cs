using System.Numerics;
using Ostrel.Scenes;

namespace Ostrel.Drawing;

/// <summary>What a camera sees, as the graphics card needs it.</summary>
/// <param name="Projection">From the world to x and y from −1 to 1 and a depth from 0 to 1; vectors stand on the left.</param>
/// <param name="Viewport">The part of the window or target that it fills, in pixels from the lower left corner.</param>
/// <param name="Eye">Where it stands.</param>
/// <param name="Background">Fills the viewport first.</param>
/// <param name="HasDepth">Whether near things hide far ones, if they ask for it.</param>
public readonly record struct View(Matrix4x4 Projection, Area Viewport, Vector3 Eye, Colour? Background, bool HasDepth)
{
    /// <summary>Whether things for this view can be drawn on with those for another one.</summary>
    public bool Continues(View other) =>
        Background == null && !HasDepth && !other.HasDepth && Viewport == other.Viewport && Projection == other.Projection;
}
