using System.Globalization;
using Ostrel.Hosting;
using Velmora.ClientCore.Config;

namespace Velmora.ClientCore.Sound;

/// <summary>One sound of the table, with the files that take turns for it.</summary>
internal sealed class SoundSet
{
    /// <summary>Seconds after which a row of steps begins anew.</summary>
    private const double LongestPause = .6;

    /// <summary>Seconds within which two of a set would only be one of twice the strength.</summary>
    private const double LeastGap = .04;

    private readonly List<double> starts = [];
    private readonly string path;
    private readonly int count = 1;
    private readonly bool hasSteps;
    private int last = -1;
    private double lastTime = double.NegativeInfinity;

    public SoundSet(TableSound row)
    {
        path = row.Sound_Res;
        string[] words = row.Sound_Type.Split(' ');
        hasSteps = words[0] == "steps";
        if (hasSteps || words[0] == "turns")
        {
            count = int.Parse(words[1], CultureInfo.InvariantCulture);
        }

        IsShort = words[^1] == "short";
        IsFanfare = words[^1] == "fanfare";
    }

    /// <summary>Whether it comes in crowds, of which only a few are heard at once.</summary>
    public bool IsShort { get; }

    /// <summary>Whether the music steps back for it.</summary>
    public bool IsFanfare { get; }

    /// <summary>The resource name of the file that is to be played now, or null if another one has only just begun.</summary>
    public string? TakeNext(double now)
    {
        double pause = now - lastTime;
        if (pause < LeastGap)
        {
            return null;
        }

        lastTime = now;
        if (count == 1)
        {
            return path;
        }

        if (hasSteps)
        {
            last = pause > LongestPause ? 0 : Math.Min(last + 1, count - 1);
        }
        else
        {
            // Any but the last one played.
            int next = Dice.Range(0, last < 0 ? count : count - 1);
            last = last >= 0 && next >= last ? next + 1 : next;
        }

        return $"{path}_{last + 1}";
    }

    /// <summary>
    /// The volume for one that starts now. The more others still sound, the softer it is, so that a crowd hardly grows
    /// louder than its first one; those that have nearly ended hardly count.
    /// </summary>
    /// <param name="now">The time.</param>
    /// <param name="length">How long it will last.</param>
    public float Join(double now, double length)
    {
        starts.RemoveAll(start => now - start >= length);
        double crowd = starts.Sum(start => 1 - (now - start) / length);
        starts.Add(now);
        return (float)(1 / Math.Sqrt(1 + crowd));
    }
}
