using System.Numerics;
using Ostrel.Scenes;

namespace Ostrel.Input;

/// <summary>The pointer as a UI element gets it.</summary>
/// <param name="Screen">Pixels from the lower left corner.</param>
/// <param name="World">The same place in the world of the UI.</param>
/// <param name="Move">The way since the last frame, in world units.</param>
public readonly record struct PointerInfo(Vector2 Screen, Vector3 World, Vector3 Move)
{
    /// <summary>The place seen from an element's pivot, in canvas units.</summary>
    public Vector2 In(RectTransform rect)
    {
        var point = rect.ToLocal(World);
        return new Vector2(point.X, point.Y);
    }
}
