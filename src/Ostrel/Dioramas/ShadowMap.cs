using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Models;
using Ostrel.Scenes;

namespace Ostrel.Dioramas;

/// <summary>A light that throws shadows, and the picture of the models as the light sees it.</summary>
internal sealed class ShadowMap
{
    public const int UsualSize = 1024;

    /// <summary>How far from the centre models may stand.</summary>
    public const float Reach = 5.5f;

    private const float Distance = 8;
    private const float Width = 7.4f;

    /// <summary>From x and y between −1 and 1 into shares of the map.</summary>
    private static readonly Matrix4x4 ToShares = Matrix4x4.CreateScale(.5f, .5f, 1) * Matrix4x4.CreateTranslation(.5f, .5f, 0);

    private readonly Matrix4x4 _projection;
    private readonly RenderTarget _target;

    /// <param name="direction">Towards the light.</param>
    /// <param name="size">Of each side, in pixels.</param>
    public ShadowMap(Vector3 direction, int size)
    {
        _target = new RenderTarget(size, size);
        Direction = Vector3.Normalize(direction);
        _projection = Matrix4x4.CreateLookAt(Centre + Direction * Distance, Centre, Vector3.UnitY) * Matrix4x4.CreateOrthographic(Width, Width, 1, 15);
        Matrix = _projection * ToShares;
    }

    /// <summary>What all lights look at.</summary>
    public static Vector3 Centre { get; } = new(2, 1, 2);

    private Area Whole => new(Vector2.Zero, new Vector2(_target.Width));

    /// <summary>Towards the light.</summary>
    public Vector3 Direction { get; }

    /// <summary>From the world into the map: its shares, and the distance.</summary>
    public Matrix4x4 Matrix { get; }

    public Page Distances => _target.Distances;

    /// <summary>The pixels behind which something throws its shadow.</summary>
    public Area GetPixels(Extent extent)
    {
        var matrix = Matrix;
        var flat = extent.Project(corner => new Vector2(Vector3.Transform(corner, matrix).X, Vector3.Transform(corner, matrix).Y) * _target.Width);
        return Crop.ToPixels(flat, Whole);
    }

    /// <summary>Starts a part of it anew, empty.</summary>
    public void Begin(IGraphics graphics, Area part)
    {
        graphics.Begin(_target);
        var projection = _projection * Crop.To(Whole.Size, part);
        graphics.BeginView(new View(projection, part, Centre + Direction * Distance, null, HasDepth: true));
    }

    public void Clear() => _target.Dispose();
}
