using System.Numerics;

namespace Ostrel.Animation;

/// <summary>A curve that goes smoothly through its points, run along at an even speed.</summary>
public sealed class SmoothPath
{
    private const int SamplesASegment = 10;

    private readonly Vector3[] _samples;
    private readonly float[] _lengths;

    public SmoothPath(ReadOnlySpan<Vector3> points)
    {
        if (points.Length < 2)
        {
            throw new ArgumentException("A path needs two points at least.");
        }

        _samples = new Vector3[(points.Length - 1) * SamplesASegment + 1];
        _lengths = new float[_samples.Length];
        for (int i = 0; i < _samples.Length; i++)
        {
            int segment = Math.Min(i / SamplesASegment, points.Length - 2);
            var (from, to) = (points[segment], points[segment + 1]);
            var before = segment > 0 ? points[segment - 1] : from * 2 - to;
            var after = segment + 2 < points.Length ? points[segment + 2] : to * 2 - from;
            _samples[i] = Interpolate(before, from, to, after, (i - segment * SamplesASegment) / (float)SamplesASegment);
            _lengths[i] = i == 0 ? 0 : _lengths[i - 1] + Vector3.Distance(_samples[i - 1], _samples[i]);
        }
    }

    public float Length => _lengths[^1];

    /// <summary>A point between the middle two of four, on a curve that goes smoothly through all of them.</summary>
    internal static Vector3 Interpolate(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t) =>
        .5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * (t * t) + (3 * b - a - 3 * c + d) * (t * t * t));

    /// <param name="share">0 is the first point, 1 the last one; beyond them it goes on straight.</param>
    public Vector3 At(float share)
    {
        float way = share * Length;
        int index = Array.BinarySearch(_lengths, way);
        index = Math.Clamp(index < 0 ? ~index : index, 1, _samples.Length - 1);
        float step = _lengths[index] - _lengths[index - 1];
        float part = step > 0 ? (way - _lengths[index - 1]) / step : 0;
        return _samples[index - 1] + (_samples[index] - _samples[index - 1]) * part;
    }
}
