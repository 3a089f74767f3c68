using System.Numerics;
using System.Runtime.CompilerServices;
using Ostrel.Drawing;

namespace Ostrel.Models;

/// <summary>A piece in the light of its surroundings, as the graphics card gets it. It never changes: new light makes a new one.</summary>
public sealed class LitPiece
{
    /// <summary>The smallest difference of light that is noticed.</summary>
    private const float LeastSeen = .02f;

    internal LitPiece(Piece piece, IReadOnlyList<(Pattern Pattern, Mesh Mesh)> meshes) => (Piece, Meshes) = (piece, meshes);

    public Piece Piece { get; }

    /// <summary>One for each pattern on it.</summary>
    internal IReadOnlyList<(Pattern Pattern, Mesh Mesh)> Meshes { get; }

    /// <summary>Where one sees that the same piece had another light before.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    internal Extent GetRelit(LitPiece before)
    {
        var extent = Extent.Nothing;
        for (int i = 0; i < Meshes.Count && before != this; i++)
        {
            Vector4[] now = Meshes[i].Mesh.Extras, then = before.Meshes[i].Mesh.Extras;
            for (int corner = 0; corner < now.Length; corner++)
            {
                if (Vector4.GreaterThanAny(Vector4.Abs(now[corner] - then[corner]), new Vector4(LeastSeen)))
                {
                    extent = extent.Include(Meshes[i].Mesh.Positions[corner]);
                }
            }
        }

        return extent;
    }
}
