using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Models;

namespace Ostrel.Dioramas;

/// <summary>A soft shadow that a piece has until the picture itself shows one.</summary>
public sealed class Shade
{
    /// <summary>In so many seconds it comes, while the piece falls.</summary>
    internal const float Rise = .1f;

    /// <param name="mesh">What it falls on.</param>
    /// <param name="page">Its alpha is the shadow.</param>
    /// <param name="place">From the mesh into the room.</param>
    public Shade(Mesh mesh, Page page, Matrix4x4 place)
    {
        (Mesh, Place, Material) = (mesh, place, new Material(Shader.Plain) { HasDepth = true });
        Material.Set("page", page);
        foreach (var corner in mesh.Positions)
        {
            Extent = Extent.Include(Vector3.Transform(corner, place));
        }
    }

    internal Mesh Mesh { get; }

    internal Extent Extent { get; } = Extent.Nothing;

    internal Matrix4x4 Place { get; }

    internal Material Material { get; }

    internal float Opacity { get; set; }
}
