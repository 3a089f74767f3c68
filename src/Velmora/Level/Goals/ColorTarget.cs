using System.Globalization;
using Velmora.Level.Display;

namespace Velmora.Level.Goals;

/// <summary>How things stand with one colour of a goal.</summary>
internal sealed class ColorTarget
{
    private int finishedAt;

    public ColorTarget(int total) => Total = Left = total;

    public int Total { get; }

    public int Left { get; set; }

    /// <summary>How many of its collected pieces haven't reached the counter yet.</summary>
    public int Flying { get; set; }

    /// <summary>Where its pieces fly to.</summary>
    public TargetCounter? Counter { get; set; }

    public string GetProgress(int move)
    {
        if (Left == 0 && finishedAt == 0)
        {
            finishedAt = move;
        }

        return string.Create(CultureInfo.InvariantCulture, $"\"count\":{Total - Left},\"move\":{(finishedAt > 0 ? finishedAt : move)}");
    }
}
