using Ostrel.Timing;

namespace Velmora.Net.Calls;

/// <summary>The time between attempts that fail: the first one needs none, then come 1 s, 2 s, 4 s and so on up to 30 s.</summary>
internal readonly record struct GrowingPause(double Length, double End)
{
    private const double Longest = 30;

    public bool IsOver => Clock.RealNow >= End;

    /// <summary>The pause after one more attempt has failed.</summary>
    public GrowingPause Next()
    {
        double length = Length == 0 ? 1 : Math.Min(Length * 2, Longest);
        return new GrowingPause(length, Clock.RealNow + length);
    }
}
