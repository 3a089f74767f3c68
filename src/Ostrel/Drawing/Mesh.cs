using System.Numerics;

namespace Ostrel.Drawing;

/// <summary>
/// A surface made of triangles, at most 65,535 corners. Only positions and triangles are needed; the other lists are either
/// empty or as long as the positions. Whoever changes it later raises <see cref="Version"/>.
/// </summary>
public sealed class Mesh
{
    public const int MostCorners = ushort.MaxValue;

    public Vector3[] Positions { get; set; } = [];

    /// <summary>Three corners each; seen from the front they go counter-clockwise.</summary>
    public ushort[] Triangles { get; set; } = [];

    /// <summary>The place on the material's page, in shares, y downwards.</summary>
    public Vector2[] Sources { get; set; } = [];

    /// <summary>A second set for the material's own use.</summary>
    public Vector2[] OtherSources { get; set; } = [];

    public Vector3[] Normals { get; set; } = [];

    public Ink[] Inks { get; set; } = [];

    /// <summary>Four numbers a corner that mean what the material makes of them.</summary>
    public Vector4[] Extras { get; set; } = [];

    public int Version { get; set; }
}
