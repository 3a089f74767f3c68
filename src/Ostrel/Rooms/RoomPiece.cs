using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Models;

namespace Ostrel.Rooms;

/// <summary>A piece of the room as the graphics card gets it.</summary>
internal sealed class RoomPiece(Piece piece)
{
    public Piece Piece { get; } = piece;

    public List<(Pattern Pattern, Mesh Mesh)> Meshes { get; private set; } = [];

    /// <summary>Where it is moved while it is exchanged.</summary>
    public Matrix4x4 Move { get; set; } = Matrix4x4.Identity;

    /// <summary>Takes over its shape and its light.</summary>
    public void Fill(Palette palette) => Meshes = MeshMaker.Make(Piece, palette);
}
