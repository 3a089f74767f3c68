using System.Numerics;
using Ostrel.Models.Baking;

namespace Ostrel.Models;

/// <summary>Works out the ambient light of all pieces of a room, on all processors.</summary>
public sealed class LightBaker(Palette palette, Vector3 sun)
{
    private const int PointsAJob = 256;

    public void Bake(IReadOnlyList<Piece> pieces)
    {
        Parallel.ForEach(pieces, piece => piece.Light ??= new PieceLight(piece.Geometry, palette, sun));
        var cells = new LightCells();
        var jobs = new List<(Piece Piece, int From)>();
        foreach (var piece in pieces)
        {
            cells.Add(piece.Light!.Marks);
            for (int from = 0; from < piece.Light.Web.Corners.Length; from += PointsAJob)
            {
                jobs.Add((piece, from));
            }
        }

        var field = new LightField(cells, [.. pieces.SelectMany(piece => piece.Geometry.Lamps)]);
        Parallel.ForEach(jobs, job => Measure(field, job.Piece, job.From));
        Parallel.ForEach(pieces, piece => piece.Light!.Web.Smooth(piece.Light.Ambient));
    }

    private static void Measure(LightField field, Piece piece, int from)
    {
        var light = piece.Light!;
        var corners = piece.Geometry.Corners;
        for (int i = from; i < Math.Min(from + PointsAJob, light.Ambient.Length); i++)
        {
            ref var corner = ref corners[light.Web.Corners[i]];
            light.Surroundings[i] = field.GetSurroundings(corner);
            light.Ambient[i] = light.Surroundings[i] + field.GetLamps(corner);
        }
    }
}
