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

    private readonly string path;
    private readonly int count;
    private readonly bool hasSteps;
    private readonly bool isTune;
    private int last = -1;
    private double lastTime = double.NegativeInfinity;

    public SoundSet(TableSound row)
    {
        path = row.Sound_Res;
        count = row.FileCount;
        string[] words = row.Sound_Type.Split(' ');
        isTune = words[0] == "tune";
        hasSteps = isTune || words[0] == "steps";
        IsShort = words.Contains("short");
        IsFanfare = words.Contains("fanfare");
        IsGreat = IsFanfare || words.Contains("great");
        int answer = Array.IndexOf(words, "answer");
        Rank = answer < 0 ? 0 : int.Parse(words[answer + 1], CultureInfo.InvariantCulture);
    }

    /// <summary>Whether it comes in crowds, of which only a few are heard at once.</summary>
    public bool IsShort { get; }

    /// <summary>Whether the music steps back for it.</summary>
    public bool IsFanfare { get; }

    /// <summary>Whether it is heard at full strength, whatever else sounds.</summary>
    public bool IsGreat { get; }

    /// <summary>How much it tells as the answer to a click; 0 if it is none.</summary>
    public int Rank { get; }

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
            last = pause > LongestPause ? 0 : isTune ? (last + 1) % count : Math.Min(last + 1, count - 1);
        }
        else
        {
            // Any but the last one played.
            int next = Dice.Range(0, last < 0 ? count : count - 1);
            last = last >= 0 && next >= last ? next + 1 : next;
        }

        return $"{path}_{last + 1}";
    }
}
