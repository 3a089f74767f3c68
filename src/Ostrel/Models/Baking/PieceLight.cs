using System.Numerics;

namespace Ostrel.Models.Baking;

/// <summary>What a piece takes from the light of its surroundings, and what it gives.</summary>
internal sealed class PieceLight
{
    private readonly MeshMaker _meshes;
    private Vector3[] _ambient = [];
    private LitPiece? _lit;

    public PieceLight(Geometry geometry, Surfaces surfaces)
    {
        Marks = LightPrint.Take(geometry, surfaces);
        Web = new LightWeb(geometry);
        Surroundings = new Vector3[Web.Corners.Length];
        _meshes = new MeshMaker(geometry, surfaces);
    }

    public LightMark[] Marks { get; }

    public LightWeb Web { get; }

    /// <summary>The light from around each point of the web at the last bake of all pieces, without lamps and smoothing.</summary>
    public Vector3[] Surroundings { get; }

    /// <summary>The same as before if its light is.</summary>
    /// <param name="piece">Whose light this is.</param>
    /// <param name="ambient">The light at each point of the web; it is smoothed here.</param>
    public LitPiece Apply(Piece piece, Vector3[] ambient)
    {
        Web.Smooth(ambient);
        if (_lit == null || !ambient.AsSpan().SequenceEqual(_ambient))
        {
            (_ambient, _lit) = (ambient, new LitPiece(piece, _meshes.Make(Web, ambient)));
        }

        return _lit;
    }
}
