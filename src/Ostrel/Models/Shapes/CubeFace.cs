using System.Numerics;

namespace Ostrel.Models.Shapes;

/// <summary>One side of a cube; seen from outside, Right × Up points towards the viewer.</summary>
internal readonly record struct CubeFace(Vector3 Out, Vector3 Right, Vector3 Up)
{
    public static readonly CubeFace[] All =
    [
        new(Vector3.UnitX, -Vector3.UnitZ, Vector3.UnitY),
        new(-Vector3.UnitX, Vector3.UnitZ, Vector3.UnitY),
        new(Vector3.UnitY, Vector3.UnitX, -Vector3.UnitZ),
        new(-Vector3.UnitY, Vector3.UnitX, Vector3.UnitZ),
        new(Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY),
        new(-Vector3.UnitZ, -Vector3.UnitX, Vector3.UnitY),
    ];
}
