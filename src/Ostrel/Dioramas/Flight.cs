using System.Numerics;

namespace Ostrel.Dioramas;

/// <summary>A way of the eye, smooth in place, direction and lens. It starts and ends gently, and lingers at each stop.</summary>
public sealed class Flight
{
    /// <summary>Turning so many degrees takes as long as going a metre.</summary>
    private const float DegreesAMetre = 15;

    /// <summary>By what share it is slower at a stop.</summary>
    private const float Lingering = .65f;

    private readonly (Vector3 Place, Vector4 Look)[] _stops;
    private readonly (Vector3 Place, Vector4 Look)[] _speeds;
    private readonly float[] _times;

    public Flight(params ReadOnlySpan<Viewpoint> stops)
    {
        if (stops.Length < 2)
        {
            throw new ArgumentException("A flight needs two stops at least.");
        }

        _stops = new (Vector3, Vector4)[stops.Length];
        _speeds = new (Vector3, Vector4)[stops.Length];
        _times = new float[stops.Length];
        for (int i = 0; i < stops.Length; i++)
        {
            _stops[i] = (stops[i].Position, new Vector4(stops[i].Angles, stops[i].FieldOfView));
            if (i > 0)
            {
                float way = Vector3.Distance(_stops[i - 1].Place, _stops[i].Place);
                float turn = Vector4.Distance(_stops[i - 1].Look, _stops[i].Look);
                _times[i] = _times[i - 1] + MathF.Max(way + turn / DegreesAMetre, .01f);
            }
        }

        for (int i = 1; i + 1 < stops.Length; i++)
        {
            float time = _times[i + 1] - _times[i - 1];
            _speeds[i] = ((_stops[i + 1].Place - _stops[i - 1].Place) / time, (_stops[i + 1].Look - _stops[i - 1].Look) / time);
        }
    }

    /// <param name="share">0 is the first stop, 1 the last one.</param>
    public Viewpoint At(float share)
    {
        float time = Math.Clamp(share, 0, 1) * _times[^1];
        int next = 1;
        while (next + 1 < _times.Length && _times[next] < time)
        {
            next++;
        }

        // A cubic curve between two stops that meets the speeds at both.
        float length = _times[next] - _times[next - 1], t = (time - _times[next - 1]) / length;
        t += Lingering * (t * t * (3 - 2 * t) - t);
        float end = t * t * (3 - 2 * t), leave = t * (1 - t) * (1 - t) * length, arrive = t * t * (t - 1) * length;
        var (from, to) = (_stops[next - 1], _stops[next]);
        var place = from.Place + (to.Place - from.Place) * end + _speeds[next - 1].Place * leave + _speeds[next].Place * arrive;
        var look = from.Look + (to.Look - from.Look) * end + _speeds[next - 1].Look * leave + _speeds[next].Look * arrive;
        return new Viewpoint(place, new Vector3(look.X, look.Y, look.Z), look.W);
    }
}
