using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Models;

namespace Ostrel.Rooms;

/// <summary>A model in its place in the room.</summary>
internal sealed class RoomPiece(string name, Model model, Matrix4x4 place)
{
    private Piece? _piece;
    private int _lightVersion = -1;

    public string Name { get; } = name;

    /// <summary>Where it is moved while it bounces.</summary>
    public Matrix4x4 Move { get; set; } = Matrix4x4.Identity;

    /// <summary>What the graphics card gets: one mesh for each pattern on it.</summary>
    public List<(Pattern Pattern, Mesh Mesh)> Meshes { get; private set; } = [];

    /// <summary>Its shape, worked out when it is first asked for.</summary>
    public Piece GetShape(Surfaces surfaces) => _piece ??= new Piece(Name, model.Build(surfaces, place));

    /// <summary>Takes over the light, if it has changed.</summary>
    public void Light(Surfaces surfaces)
    {
        var piece = GetShape(surfaces);
        if (_lightVersion != piece.LightVersion)
        {
            _lightVersion = piece.LightVersion;
            Meshes = MeshMaker.Make(piece, surfaces);
        }
    }
}
