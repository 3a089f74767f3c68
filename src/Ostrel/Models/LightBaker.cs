using System.Numerics;
using System.Runtime.CompilerServices;
using Ostrel.Models.Baking;

namespace Ostrel.Models;

/// <summary>
/// Works out the ambient light of pieces that stand together, on several processors. Later it only looks again where pieces have
/// come or gone. Its loops have most of their work at their first call, so they ask for fast code at once.
/// </summary>
public sealed class LightBaker
{
    private const int PointsAJob = 256;

    private HashSet<Piece> _known = [];

    /// <summary>All pieces in the light of all. Called again only when the last call has ended.</summary>
    /// <param name="pieces">Those that stand there now.</param>
    /// <param name="workers">How many processors it may use.</param>
    /// <param name="progress">Hears the share that is done, on any thread.</param>
    public List<LitPiece> Bake(IReadOnlyList<Piece> pieces, int workers, Action<float>? progress = null)
    {
        var options = new ParallelOptions { MaxDegreeOfParallelism = workers };
        Parallel.ForEach(pieces, options, static piece => _ = piece.Light);
        Piece[] changed = [.. pieces.Where(piece => !_known.Contains(piece)), .. _known.Except(pieces)];
        var field = new LightField(pieces);
        var ambients = pieces.ToDictionary(piece => piece, piece => new Vector3[piece.Light.Surroundings.Length]);
        var jobs = pieces.SelectMany(piece => GetJobs(piece.Light.Surroundings.Length).Select(from => (Piece: piece, From: from))).ToArray();
        int done = 0;
        Parallel.ForEach(jobs, options, job =>
        {
            Measure(field, job.Piece, ambients[job.Piece], job.From, changed);
            progress?.Invoke(Interlocked.Increment(ref done) / (float)jobs.Length);
        });
        var results = new LitPiece[pieces.Count];
        Parallel.For(0, results.Length, options, i => results[i] = pieces[i].Light.Apply(pieces[i], ambients[pieces[i]]));
        _known = [.. pieces];
        return [.. results];
    }

    /// <summary>A piece that is new among others. How it changes their light is left out, so this is quick.</summary>
    public static LitPiece BakeAlone(Piece piece, IReadOnlyList<Piece> others, int workers)
    {
        var light = piece.Light;
        var field = new LightField([.. others, piece]);
        var ambient = new Vector3[light.Surroundings.Length];
        Parallel.ForEach(GetJobs(ambient.Length), new ParallelOptions { MaxDegreeOfParallelism = workers }, from =>
        {
            for (int i = from; i < Math.Min(from + PointsAJob, ambient.Length); i++)
            {
                ref var corner = ref piece.Geometry.Corners[light.Web.Corners[i]];
                ambient[i] = field.GetSurroundings(corner) + field.GetLamps(corner);
            }
        });
        return light.Apply(piece, ambient);
    }

    /// <summary>The first points of jobs of equal size.</summary>
    private static IEnumerable<int> GetJobs(int points) => Enumerable.Range(0, (points + PointsAJob - 1) / PointsAJob).Select(job => job * PointsAJob);

    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    private void Measure(LightField field, Piece piece, Vector3[] ambient, int from, Piece[] changed)
    {
        var light = piece.Light;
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
