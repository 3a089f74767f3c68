using Ostrel.Drawing;

namespace Ostrel.Models;

/// <summary>A piece in the light of its surroundings, as the graphics card gets it. It never changes: new light makes a new one.</summary>
public sealed class LitPiece
{
    internal LitPiece(Piece piece, IReadOnlyList<(Pattern Pattern, Mesh Mesh)> meshes) => (Piece, Meshes) = (piece, meshes);

    public Piece Piece { get; }

    /// <summary>One for each pattern on it.</summary>
    internal IReadOnlyList<(Pattern Pattern, Mesh Mesh)> Meshes { get; }
}
