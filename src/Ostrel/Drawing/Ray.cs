using System.Numerics;

namespace Ostrel.Drawing;

/// <summary>A half line through the world.</summary>
/// <param name="Start">Where it begins.</param>
/// <param name="Direction">Of length 1.</param>
public readonly record struct Ray(Vector3 Start, Vector3 Direction)
{
    public Vector3 GetPoint(float distance) => Start + Direction * distance;
}
