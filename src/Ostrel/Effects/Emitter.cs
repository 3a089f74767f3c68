using System.Numerics;
using Ostrel.Drawing;

namespace Ostrel.Effects;

/// <summary>
/// One element of an effect: how many particles it lets out, and how they look and move. Flashes, rings
/// and beams are emitters too, of a single particle. Lengths are world units, times seconds, angles degrees.
/// </summary>
internal sealed record Emitter
{
    // When
    public float Delay { get; init; }

    public Spread Count { get; init; } = new(1, 1);

    /// <summary>The time over which the particles come out; 0 lets them out together.</summary>
    public float Over { get; init; }

    /// <summary>Particles a second, until the effect is stopped or <see cref="Over"/> has passed.</summary>
    public float Rate { get; init; }

    // Where
    public Vector2 At { get; init; }

    public EmitterShape Shape { get; init; }

    public float Radius { get; init; }

    /// <summary>
    /// The speed at which the emitter itself runs along the angle of the effect, strewing its particles:
    /// the trail of a rocket, a jet of water.
    /// </summary>
    public float Run { get; init; }

    // Movement
    public Spread Speed { get; init; }

    /// <summary>Without an angle, particles leave the middle of the shape, or go anywhere from a point.</summary>
    public Spread? Angle { get; init; }

    public float Gravity { get; init; }

    /// <summary>The share of its speed that a particle loses in a second, compounded.</summary>
    public float Drag { get; init; }

    /// <summary>Endless for what is there as long as its effect.</summary>
    public Spread Life { get; init; }

    // Looks
    public PictureSource Source { get; init; }

    /// <summary>One is drawn for each particle.</summary>
    public Sprite[] Pictures { get; init; } = [];

    /// <summary>The longer side; for the picture of a piece, how many times its own size.</summary>
    public Spread Size { get; init; }

    public Curve Grow { get; init; } = Curve.One;

    public Curve Fade { get; init; } = Curve.One;

    /// <summary>Length of a beam as a share of its way.</summary>
    public Curve? Reach { get; init; }

    /// <summary>Makes the picture wider (above 1) or narrower.</summary>
    public float Wide { get; init; } = 1;

    /// <summary>Lengthens the picture along its way by this much for each unit a second.</summary>
    public float Stretch { get; init; }

    public Spread Turn { get; init; }

    public Spread Spin { get; init; }

    /// <summary>Turns over like a leaf, in half turns a second.</summary>
    public Spread Tumble { get; init; }

    /// <summary>Swings to and fro, so many degrees to each side.</summary>
    public float Swing { get; init; }

    /// <summary>The time that it takes to be back.</summary>
    public float Beat { get; init; }

    /// <summary>Points the picture along its way.</summary>
    public bool Aim { get; init; }

    public Tint Colour { get; init; } = Tint.White;

    /// <summary>The colours if the thing that the effect happens to brings none.</summary>
    public Palette Palette { get; init; } = Palette.White;

    /// <summary>0 covers what is behind it, 1 only adds light; anything between does both.</summary>
    public float Glow { get; init; }

    public EffectLayers Layer { get; init; } = EffectLayers.Front;

    /// <summary>Its particles stay with the effect when that moves, instead of being left behind.</summary>
    public bool Follows { get; init; }

    /// <summary>How much this part is enlarged inside its effect.</summary>
    public float Scale { get; init; } = 1;

    /// <summary>How far this part is turned inside its effect.</summary>
    public float Facing { get; init; }

    public bool IsEndless => float.IsInfinity(Life.High);

    /// <summary>The time after which it needs its effect no more; endless for one that must be stopped.</summary>
    public float End => Delay + (Rate > 0 && Over == 0 ? float.PositiveInfinity : Over) + (Follows ? Life.High : 0);
}
