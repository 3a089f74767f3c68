using System.Numerics;
using System.Runtime.CompilerServices;
using Ostrel.Models.Baking;

namespace Ostrel.Models;

/// <summary>
/// Works out the ambient light of all pieces of a room, on all processors. Later it only looks again where pieces have come or
/// gone. Its loops have most of their work at their first call, so they ask for fast code at once.
/// </summary>
public sealed class LightBaker(Surfaces surfaces, Vector3 sun)
{
    private const int PointsAJob = 256;

    private readonly HashSet<Piece> _known = [];

    public void Bake(IReadOnlyList<Piece> pieces)
    {
        Parallel.ForEach(pieces, piece => piece.Light ??= new PieceLight(piece.Geometry, surfaces, sun));
        Piece[] changed = [.. pieces.Where(piece => !_known.Contains(piece)), .. _known.Except(pieces)];
        if (changed.Length == 0)
        {
            return;
        }

        var cells = new LightCells();
        var jobs = new List<(Piece Piece, Vector3[] Ambient, int From)>();
        var results = new Dictionary<Piece, Vector3[]>();
        foreach (var piece in pieces)
        {
            cells.Add(piece.Light!.Marks);
            var ambient = results[piece] = new Vector3[piece.Light.Ambient.Length];
            for (int from = 0; from < ambient.Length; from += PointsAJob)
            {
                jobs.Add((piece, ambient, from));
            }
        }

        var field = new LightField(cells, [.. pieces.SelectMany(piece => piece.Geometry.Lamps)]);
        Parallel.ForEach(jobs, job => Measure(field, job.Piece, job.Ambient, job.From, changed));
        Parallel.ForEach(pieces, piece => piece.Light!.Take(results[piece]));
        _known.Clear();
        _known.UnionWith(pieces);
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Measure(LightField field, Piece piece, Vector3[] ambient, int from, Piece[] changed)
    {
        var light = piece.Light!;
        var corners = piece.Geometry.Corners;
        bool isNew = !_known.Contains(piece);
        for (int i = from; i < Math.Min(from + PointsAJob, ambient.Length); i++)
        {
            ref var corner = ref corners[light.Web.Corners[i]];
            if (isNew || IsNear(corner.Position, changed))
            {
                light.Surroundings[i] = field.GetSurroundings(corner);
            }

            ambient[i] = light.Surroundings[i] + field.GetLamps(corner);
        }
    }

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private static bool IsNear(Vector3 place, Piece[] pieces)
    {
        foreach (var piece in pieces)
        {
            if (piece.Extent.GetDistance(place) < LightWays.Reach + LightCells.Size * 2)
            {
                return true;
            }
        }

        return false;
    }
}
