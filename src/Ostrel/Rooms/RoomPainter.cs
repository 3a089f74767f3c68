using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Models;

namespace Ostrel.Rooms;

/// <summary>Draws a room with its shadows.</summary>
internal sealed class RoomPainter
{
    private const float OutlineWidth = .022f;

    private readonly RoomLight _sun = new(SunDirection);
    private readonly RoomLight _window = new(new Vector3(-1.5f, 1.1f, -.45f));
    private readonly Material _shadow = new(RoomShaders.Main.Shadow) { HasDepth = true };
    private readonly Material _distances = new(RoomShaders.Main.Distances) { HasDepth = true };
    private readonly Material _inside = new(RoomShaders.Main.Outline) { HasDepth = true };
    private readonly Material _outline = new(RoomShaders.Main.Outline) { HasDepth = true };
    private readonly Material?[] _surfaces = new Material?[Enum.GetValues<Pattern>().Length];

    private readonly Mesh _sheet = new()
    {
        Positions = [new Vector3(-1, -1, 0), new Vector3(1, -1, 0), new Vector3(1, 1, 0), new Vector3(-1, 1, 0)],
        Triangles = [0, 1, 2, 0, 2, 3],
    };

    public RoomPainter()
    {
        _inside.Set("width", 0f);
        _outline.Set("width", OutlineWidth);
    }

    /// <summary>Towards the sun.</summary>
    public static Vector3 SunDirection { get; } = Vector3.Normalize(new Vector3(.42f, 1, .78f));

    public void DrawShadows(IGraphics graphics, List<RoomPiece> pieces, RoomPiece? blind)
    {
        foreach (var light in (ReadOnlySpan<RoomLight>)[_sun, _window])
        {
            light.Begin(graphics);
            foreach (var piece in pieces)
            {
                Draw(graphics, piece, _shadow);
            }
        }

        if (blind != null)
        {
            Draw(graphics, blind, _shadow);
        }
    }

    /// <summary>Draws the room into the layer that has been begun, all but one piece.</summary>
    public void DrawRoom(IGraphics graphics, List<RoomPiece> pieces, RoomPiece? without)
    {
        // Furniture first: what it hides of walls and floor is never worked out.
        for (int i = pieces.Count - 1; i >= 0; i--)
        {
            if (pieces[i] != without)
            {
                Draw(graphics, pieces[i]);
            }
        }
    }

    /// <summary>Draws a piece, where nothing hides it, into the layer that has been begun.</summary>
    public void DrawAlone(IGraphics graphics, RoomPiece piece, RoomLayer layer, RoomLayer room)
    {
        _distances.Set("behind", room.Distances!);
        _distances.Set("corner", layer.Corner);
        graphics.DrawMesh(_sheet, _distances, Matrix4x4.Identity, Ink.White);
        Draw(graphics, piece);
    }

    /// <summary>Draws a line around a piece into the layer that has been begun.</summary>
    public void DrawOutline(IGraphics graphics, RoomPiece piece, RoomLayer layer, RoomLayer room)
    {
        foreach (var material in (ReadOnlySpan<Material>)[_inside, _outline])
        {
            material.Set("behind", room.Distances!);
            material.Set("corner", layer.Corner);
            Draw(graphics, piece, material);
        }
    }

    /// <summary>Gives the memory of the shadows back.</summary>
    public void Clear()
    {
        _sun.Map.Dispose();
        _window.Map.Dispose();
    }

    private void Draw(IGraphics graphics, RoomPiece piece)
    {
        foreach (var (pattern, mesh) in piece.Meshes)
        {
            graphics.DrawMesh(mesh, GetSurface(pattern), piece.Move, Ink.White);
        }
    }

    /// <summary>Shadows and outlines are those of a piece at rest, also while it bounces.</summary>
    private static void Draw(IGraphics graphics, RoomPiece piece, Material material)
    {
        foreach (var (_, mesh) in piece.Meshes)
        {
            graphics.DrawMesh(mesh, material, Matrix4x4.Identity, Ink.White);
        }
    }

    private Material GetSurface(Pattern pattern)
    {
        if (_surfaces[(int)pattern] is { } known)
        {
            return known;
        }

        var material = new Material(RoomShaders.Main.GetSurface(pattern)) { HasDepth = true, IsTwoSided = false };
        material.Set("sunDir", _sun.Direction);
        material.Set("windowDir", _window.Direction);
        material.Set("sunView", _sun.Matrix);
        material.Set("windowView", _window.Matrix);
        material.Set("sunMap", _sun.Map.Distances);
        material.Set("windowMap", _window.Map.Distances);
        return _surfaces[(int)pattern] = material;
    }
}
