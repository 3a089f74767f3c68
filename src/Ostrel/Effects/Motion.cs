using System.Numerics;

namespace Ostrel.Effects;

/// <summary>A movement of a piece in its place: a squash, a wobble, a pulse. <see cref="MotionTrack"/> plays it.</summary>
public sealed class Motion
{
    internal Motion(string name) => Name = name;

    public string Name { get; }

    /// <summary>How long it takes, or one round of it.</summary>
    public float Time { get; internal init; }

    public bool Loops { get; internal init; }

    /// <summary>The point that stays where it is, seen from the middle of the piece.</summary>
    internal Vector2 Pivot { get; init; }

    internal Curve X { get; init; } = Curve.Zero;

    internal Curve Y { get; init; } = Curve.Zero;

    internal Curve Wide { get; init; } = Curve.One;

    internal Curve High { get; init; } = Curve.One;

    internal Curve Turn { get; init; } = Curve.Zero;

    internal Curve Alpha { get; init; } = Curve.One;

    internal Curve Light { get; init; } = Curve.Zero;

    /// <param name="time">Seconds since the start.</param>
    /// <param name="strength">1 as written, 0 not at all.</param>
    public Pose At(float time, float strength = 1)
    {
        float t = Loops ? time / Time % 1 : time / Time;
        var scale = Vector2.One + (new Vector2(Wide.At(t), High.At(t)) - Vector2.One) * strength;
        return new Pose(
            new Vector2(X.At(t), Y.At(t)) * strength + Pivot * (Vector2.One - scale),
            scale,
            Turn.At(t) * strength,
            1 + (Alpha.At(t) - 1) * strength,
            Light.At(t) * strength);
    }
}
