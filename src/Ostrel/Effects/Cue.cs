using System.Numerics;
using Ostrel.Scenes;

namespace Ostrel.Effects;

/// <summary>Where and how an effect is played. Places are the world's, angles are degrees counter-clockwise.</summary>
/// <param name="At">Where it happens.</param>
/// <param name="Look">What it takes over from the thing that it happens to.</param>
public readonly record struct Cue(Vector2 At, Look? Look = null)
{
    public Cue(Vector3 at, Look? look = null)
        : this(new Vector2(at.X, at.Y), look)
    {
    }

    /// <summary>An effect that goes along with a thing, and is stopped when that is switched off or destroyed.</summary>
    public Cue(Scenode carrier, Look? look = null)
        : this(carrier.Transform.Position, look) => Carrier = carrier;

    public Scenode? Carrier { get; }

    /// <summary>Enlarges everything: sizes, distances and speeds.</summary>
    public float Scale { get; init; } = 1;

    /// <summary>Turns the whole effect; 0 points to the right.</summary>
    public float Angle { get; init; }

    /// <summary>Seconds to wait. Until then a picture of the piece stands in for the piece. Below 0 it has been going on for so long.</summary>
    public float Delay { get; init; }

    /// <summary>The piece lay over another one, and so does its picture.</summary>
    public bool IsCover { get; init; }

    /// <summary>Where beams end.</summary>
    public Vector2? Target { get; init; }
}
