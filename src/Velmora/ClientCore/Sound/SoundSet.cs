using Ostrel.Hosting;
using Velmora.ClientCore.Config;

namespace Velmora.ClientCore.Sound;

/// <summary>One sound of the table, with the files that take turns for it.</summary>
internal sealed class SoundSet
{
    /// <summary>Seconds after which a row of steps begins anew.</summary>
    private const double LongestPause = .6;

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
            count = int.Parse(words[1], System.Globalization.CultureInfo.InvariantCulture);
        }

        IsShort = words[^1] == "short";
        IsFanfare = words[^1] == "fanfare";
    }

    /// <summary>Whether it comes in crowds, of which only a few are heard at once.</summary>
    public bool IsShort { get; }

    /// <summary>Whether the music steps back for it.</summary>
    public bool IsFanfare { get; }

    /// <summary>The resource name of the file that is to be played now.</summary>
    public string TakeNext(double now)
    {
        if (count == 1)
        {
            return path;
        }

        if (hasSteps)
        {
            last = now - lastTime > LongestPause ? 0 : Math.Min(last + 1, count - 1);
        }
        else
        {
            // Any but the last one played.
            int next = Dice.Range(0, last < 0 ? count : count - 1);
            last = last >= 0 && next >= last ? next + 1 : next;
        }

        lastTime = now;
        return $"{path}_{last + 1}";
    }
}
