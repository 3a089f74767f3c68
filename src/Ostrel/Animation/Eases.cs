namespace Ostrel.Animation;

/// <summary>The usual eases. Where none is named, <see cref="Out"/> is taken.</summary>
public static class Eases
{
    public static readonly Ease Linear = static t => t;

    public static readonly Ease In = static t => t * t;

    public static readonly Ease Out = static t => t * (2 - t);

    public static readonly Ease InOut = static t => t < .5f ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t);

    public static readonly Ease CubicIn = static t => t * t * t;

    public static readonly Ease CubicOut = static t => 1 - (1 - t) * (1 - t) * (1 - t);

    public static readonly Ease SineInOut = static t => (1 - MathF.Cos(MathF.PI * t)) / 2;

    /// <summary>Shoots a little past the end and comes back.</summary>
    public static readonly Ease BackOut = static t => 1 + (t - 1) * (t - 1) * (2.70158f * (t - 1) + 1.70158f);

    /// <summary>There and back again, ending where it began.</summary>
    public static readonly Ease ThereAndBack = static t => MathF.Sin(MathF.PI * t);
}
