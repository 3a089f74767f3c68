using System.Numerics;
using Ostrel.Drawing;

namespace Ostrel.Effects;

/// <summary>Lets particles out of emitters.</summary>
internal sealed class ParticleMaker(ParticlePool particles, Random random)
{
    private const float Radian = MathF.PI / 180;

    private static readonly Emitter StandIn = new() { Layer = EffectLayers.Back, Grow = Curve.Parse("1>1.1:in") };
    private static readonly Emitter CoverStandIn = new() { Layer = EffectLayers.Middle, Grow = StandIn.Grow };

    /// <summary>Shows a piece that is gone already until its effect begins.</summary>
    public void AddStandIn(Sprite piece, in Cue cue) => particles.Add(new Particle
    {
        Emitter = cue.IsCover ? CoverStandIn : StandIn,
        Picture = piece,
        Position = cue.At,
        FirstColour = Vector3.One,
        LastColour = Vector3.One,
        Life = cue.Delay,
        Size = GetSize(piece),
    });

    /// <param name="running">The effect.</param>
    /// <param name="emitter">One of its emitters.</param>
    /// <param name="emitted">How many particles that has let out so far.</param>
    /// <param name="age">How long ago it began.</param>
    /// <param name="seconds">The time since the last frame.</param>
    public void LetOut(RunningEffect running, Emitter emitter, ref int emitted, float age, float seconds)
    {
        // A written rate wins. Otherwise the upper count is spread over the time: up to 10 over 2
        // seconds gives 5 a second. Neither means a single burst.
        float rate = emitter.Rate > 0 ? emitter.Rate : emitter.Over > 0 ? emitter.Count.High / emitter.Over : 0;
        if (rate == 0)
        {
            if (emitted == 0)
            {
                emitted = (int)MathF.Round(emitter.Count.Draw(random));
                // A crowded pool still gets the first particle. The rest of the burst is dropped
                // for good, as emitted already holds the full count.
                for (int i = 0; i < emitted && (i == 0 || !particles.IsCrowded); i++)
                {
                    LetOutOne(running, emitter, running.At, 0, 0);
                }
            }

            return;
        }

        // The added 1 lets the first particle out at age 0. At 5 a second and age .5, 3 are due,
        // from the times 0, .2 and .4.
        int due = (int)(rate * (emitter.Over > 0 ? MathF.Min(age, emitter.Over) : age)) + 1;
        for (; emitted < due; emitted++)
        {
            // Leaves out every second particle but counts it, so it isn't made up for later.
            if (particles.IsCrowded && emitted % 2 == 1)
            {
                continue;
            }

            float time = emitted / rate;

            // What stays with an effect may have come out long before that is seen.
            float late = emitter.Follows ? age - time : MathF.Min(age - time, seconds);
            // One that would have ended by now is skipped. The others start where the effect was
            // at that moment: .025 late in a frame of .1 is a quarter of the way back to LastAt.
            if (late < emitter.Life.High)
            {
                LetOutOne(running, emitter, Vector2.Lerp(running.At, running.LastAt, late / seconds), time, late);
            }
        }
    }

    /// <summary>The longer side of a piece in the world.</summary>
    private static float GetSize(Sprite piece) =>
        MathF.Max(piece.Size.X, piece.Size.Y) * (EffectAttributes.Cell / EffectAttributes.DrawnCell);

    /// <param name="running">The effect.</param>
    /// <param name="emitter">One of its emitters.</param>
    /// <param name="at">Where the effect was when the particle came out.</param>
    /// <param name="time">When that was, seen from the emitter's start.</param>
    /// <param name="age">How long ago that was.</param>
    private void LetOutOne(RunningEffect running, Emitter emitter, Vector2 at, float time, float age)
    {
        ref readonly var cue = ref running.Cue;
        var picture = emitter.Source switch
        {
            PictureSource.Piece => cue.Look?.Piece,
            PictureSource.Symbol => cue.Look?.Symbol,
            _ => emitter.Pictures[random.Next(emitter.Pictures.Length)],
        };
        var way = (cue.Target ?? running.At) - running.At;
        // A beam without a way has no direction, and normalizing it in Particle.Write would give
        // NaN.
        if (picture == null || (emitter.Reach != null && way == Vector2.Zero))
        {
            return;
        }

        // Particle.Write multiplies by the leader's zoom, so a follower must not get it here as
        // well.
        float scale = cue.Scale * emitter.Scale * (emitter.Follows ? 1 : running.Zoom);
        float turn = (cue.Angle + emitter.Facing) * Radian;
        var start = emitter.Shape == EmitterShape.Line ? way * random.NextSingle() : DrawStart(emitter) * scale;
        // A written angle comes first, then the direction from the middle to the start, then
        // chance. A start at (0, 1) heads for 90 degrees before the turn is added.
        float heading = emitter.Angle is { } angle ? angle.Draw(random) * Radian
            : start != Vector2.Zero && emitter.Shape != EmitterShape.Line ? MathF.Atan2(start.Y, start.X)
            : random.NextSingle() * MathF.Tau;
        var (sin, cos) = MathF.SinCos(heading + turn);
        var (firstColour, lastColour) = emitter.Colour.Draw(cue.Look?.Palette ?? emitter.Palette, random);
        float size = emitter.Size.Draw(random) * scale;
        var velocity = new Vector2(cos, sin) * (emitter.Speed.Draw(random) * scale);
        var shift = Rotate((emitter.At + new Vector2(emitter.Run * time, 0)) * scale, turn);
        // A follower's place is relative to its leader and includes the way flown since it came
        // out. With Aim, the turn is left out of Angle, because Write adds the direction of the
        // velocity, which contains it.
        particles.Add(new Particle
        {
            Emitter = emitter,
            Picture = picture,
            Leader = emitter.Follows ? running : null,
            Position = (emitter.Follows ? velocity * age : at) + shift + start,
            Velocity = velocity,
            Way = way,
            FirstColour = firstColour,
            LastColour = lastColour,
            Age = age,
            Life = emitter.Life.Draw(random),
            Size = emitter.Source == PictureSource.Piece ? size * GetSize(picture) : size,
            Scale = scale,
            Angle = emitter.Turn.Draw(random) * Radian + (emitter.Aim ? 0 : turn),
            Spin = emitter.Spin.Draw(random) * Radian,
            Tumble = emitter.Tumble.Draw(random),
        });
    }

    private Vector2 DrawStart(Emitter emitter)
    {
        if (emitter.Radius == 0)
        {
            return Vector2.Zero;
        }

        if (emitter.Shape == EmitterShape.Box)
        {
            return new Vector2(random.NextSingle() - .5f, random.NextSingle() - .5f) * (2 * emitter.Radius);
        }

        // The root spreads particles evenly over the area: a quarter of them fall within half the
        // radius, which holds a quarter of the circle. Without it they would crowd in the middle.
        float distance = emitter.Shape == EmitterShape.Edge ? 1 : MathF.Sqrt(random.NextSingle());
        var (sin, cos) = MathF.SinCos(random.NextSingle() * MathF.Tau);
        return new Vector2(cos, sin) * (distance * emitter.Radius);
    }

    private static Vector2 Rotate(Vector2 point, float angle)
    {
        var (sin, cos) = MathF.SinCos(angle);
        return new Vector2(point.X * cos - point.Y * sin, point.X * sin + point.Y * cos);
    }
}
