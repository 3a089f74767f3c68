namespace Ostrel.Figures;

/// <summary>The movements of all parts in one animation.</summary>
public sealed class FigureAnimation
{
    private readonly FigureKey[]?[] _tracks;

    internal FigureAnimation(string name, float duration, bool loops, float repeatFrom, FigureKey[]?[] tracks)
    {
        Name = name;
        Duration = duration;
        RepeatFrom = repeatFrom;
        Loops = loops;
        _tracks = tracks;
    }

    public string Name { get; }

    /// <summary>Seconds.</summary>
    public float Duration { get; }

    public bool Loops { get; }

    /// <summary>Where each repetition begins: what stands before is only played once.</summary>
    public float RepeatFrom { get; }

    /// <summary>The same for another figure.</summary>
    /// <param name="parts">For each part of that one, which of these parts it moves like; -1 for none.</param>
    internal FigureAnimation For(int[] parts) =>
        new(Name, Duration, Loops, RepeatFrom, Array.ConvertAll(parts, part => part < 0 ? null : _tracks[part]));

    internal FigurePose At(int part, float time)
    {
        if (_tracks[part] is not { } keys)
        {
            return FigurePose.Rest;
        }

        int next = 0;
        while (next < keys.Length && keys[next].Time <= time)
        {
            next++;
        }

        if (next == 0 || next == keys.Length)
        {
            return keys[Math.Max(next - 1, 0)].Pose;
        }

        var (from, to) = (keys[next - 1], keys[next]);
        float t = (time - from.Time) / (to.Time - from.Time);
        return from.Pose.Blend(to.Pose, t * t * (3 - 2 * t)) with { Shown = from.Pose.Shown };
    }
}
