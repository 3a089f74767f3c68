using System.Numerics;

namespace Ostrel.Models.Baking;

/// <summary>The ways on which a point looks for light: evenly spread over the sphere, with steps that grow on the way.</summary>
internal static class LightWays
{
    /// <summary>How far a point looks, in metres.</summary>
    public const float Reach = 1.3f;

    private const int Count = 96;

    private static readonly Vector3 AboveColour = new(1, .97f, .95f);
    private static readonly Vector3 BelowColour = new(.92f, .80f, .74f);

    /// <summary>The distance of each step in metres.</summary>
    private static readonly float[] Distances = GetDistances();

    /// <summary>How much of the sky's colour is left when something is hit at a step.</summary>
    public static readonly float[] Fades = Array.ConvertAll(Distances, distance => distance / Reach * (distance / Reach) * .75f);

    public static readonly Vector3[] Directions = [.. Enumerable.Range(0, Count).Select(GetDirection)];

    /// <summary>What each way shows when nothing stands in it.</summary>
    public static readonly Vector3[] Skies = Array.ConvertAll(Directions, way => Vector3.Lerp(BelowColour, AboveColour, way.Y * .5f + .5f));

    /// <summary>All steps of all ways, in cells.</summary>
    public static readonly Vector3[] Steps = [.. Directions.SelectMany(way => Distances.Select(far => way * far / LightCells.Size))];

    private static float[] GetDistances()
    {
        var distances = new List<float>();
        for (float distance = LightCells.Size * .8f; distance < Reach; distance += LightCells.Size * (1 + distance))
        {
            distances.Add(distance);
        }

        return [.. distances];
    }

    private static Vector3 GetDirection(int i)
    {
        const float goldenAngle = 2.399963f;
        float y = 1 - 2 * (i + .5f) / Count, ring = MathF.Sqrt(1 - y * y);
        var (sin, cos) = MathF.SinCos(i * goldenAngle);
        return new Vector3(ring * cos, y, ring * sin);
    }
}
