using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Models;

namespace Ostrel.Rooms;

/// <summary>Draws a room with its shadows.</summary>
internal sealed class RoomPainter
{
    private readonly RoomLight _sun = new(SunDirection);
    private readonly RoomLight _window = new(new Vector3(-1.5f, 1.1f, -.45f));
    private readonly Material _shadow = new(RoomShaders.Main.Shadow) { HasDepth = true };
    private readonly Material?[] _surfaces = new Material?[Enum.GetValues<Pattern>().Length];

    /// <summary>Towards the sun.</summary>
    public static Vector3 SunDirection { get; } = Vector3.Normalize(new Vector3(.42f, 1, .78f));

    public void DrawShadows(IGraphics graphics, List<RoomPiece> pieces, List<RoomPiece> blinds)
    {
        _sun.Begin(graphics);
        Draw(graphics, pieces, _shadow);
        _window.Begin(graphics);
        Draw(graphics, pieces, _shadow);
        Draw(graphics, blinds, _shadow);
    }

    /// <summary>Draws into the target that has been begun.</summary>
    public void Draw(IGraphics graphics, List<RoomPiece> pieces, in View view)
    {
        graphics.BeginView(view);

        // Furniture first: what it hides of walls and floor is never worked out.
        Draw(graphics, pieces, null);
    }

    private void Draw(IGraphics graphics, List<RoomPiece> pieces, Material? material)
    {
        for (int i = pieces.Count - 1; i >= 0; i--)
        {
            foreach (var (pattern, mesh) in pieces[i].Meshes)
            {
                graphics.DrawMesh(mesh, material ?? GetSurface(pattern), pieces[i].Move, Ink.White);
            }
        }
    }

    private Material GetSurface(Pattern pattern)
    {
        if (_surfaces[(int)pattern] is { } known)
        {
            return known;
        }

        var material = new Material(RoomShaders.Main.Get(pattern)) { HasDepth = true, IsTwoSided = false };
        material.Set("sunDir", _sun.Direction);
        material.Set("windowDir", _window.Direction);
        material.Set("sunView", _sun.Matrix);
        material.Set("windowView", _window.Matrix);
        material.Set("sunMap", _sun.Map.Distances);
        material.Set("windowMap", _window.Map.Distances);
        return _surfaces[(int)pattern] = material;
    }
}
