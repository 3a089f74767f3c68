/*
 * Holds what differs from one particle to the next and turns it into the four corners of a quad.
 * Write changes nothing in the particle: it works out size, colour and fade from the share of life
 * that has passed, and lays the quad either along a beam or around the picture's middle. Place and
 * zoom come from the leader if there is one.
 */
using System.Numerics;
using Ostrel.Drawing;

namespace Ostrel.Effects;

/// <summary>One particle in flight. What its emitter fixes for all of them stays with the emitter.</summary>
internal struct Particle
{
    public Emitter Emitter;
    public Sprite Picture;

    /// <summary>The effect that it stays with, if it follows one.</summary>
    public RunningEffect? Leader;

    /// <summary>
    /// Seen from the leader and before its zoom if there is one, otherwise a place in the world.
    /// </summary>
    public Vector2 Position;
    public Vector2 Velocity;

    /// <summary>From the start to the end of a beam.</summary>
    public Vector2 Way;

    public Vector3 FirstColour;
    public Vector3 LastColour;
    public float Age;
    public float Life;
    public float Size;
    public float Scale;
    /// <summary>
    /// In radians, unlike the degrees of the emitter.
    /// </summary>
    public float Angle;
    public float Spin;
    public float Tumble;

    /// <summary>Writes its four corners.</summary>
    public readonly void Write(Span<Vertex> quad)
    {
        // An endless life gives 0, so curves and colour stay at their start.
        float time = Age / Life;
        float zoom = Leader?.Zoom ?? 1;
        float size = Size * Emitter.Grow.At(time) * zoom;
        var colour = Vector3.Lerp(FirstColour, LastColour, time);
        var middle = Position * zoom + (Leader?.At ?? Vector2.Zero);
        Vector2 right, up;
        if (Emitter.Reach is { } reach)
        {
            // Half the beam's length, by which the middle moves too: the beam stays fixed at its
            // start and grows towards the target.
            right = Way * (reach.At(time) / 2);
            up = Vector2.Normalize(new Vector2(-Way.Y, Way.X)) * (size / 2);
            middle += right;
        }
        else
        {
            // Makes the longer side equal to size: a 64 by 32 picture at size 2 gets halves of 1
            // and .5.
            var half = Picture.Size * (size / 2 / MathF.Max(Picture.Size.X, Picture.Size.Y));
            half.X *= Emitter.Wide;
            float angle = Angle;
            if (Emitter.Swing != 0)
            {
                angle += Emitter.Swing * (MathF.PI / 180) * MathF.Sin(Age * MathF.Tau / Emitter.Beat);
            }

            if (Emitter.Aim && Velocity != Vector2.Zero)
            {
                angle += MathF.Atan2(Velocity.Y, Velocity.X);
                half.X *= 1 + Emitter.Stretch * Velocity.Length();
            }

            if (Tumble != 0)
            {
                // A thing that turns over is seen from the edge twice in a turn, and its back is darker.
                float facing = MathF.Cos(Age * Tumble * MathF.PI);
                // Seen from the edge, a fifth of the height remains, so the particle doesn't
                // vanish.
                half.Y *= MathF.Max(MathF.Abs(facing), .2f);
                colour *= .93f + .07f * facing;
            }

            var (sin, cos) = MathF.SinCos(angle);
            right = new Vector2(cos, sin) * half.X;
            up = new Vector2(-sin, cos) * half.Y;
        }

        var ink = Ink.Mix(colour, Emitter.Fade.At(time), Emitter.Glow);
        var (low, high) = (Picture.Source.Corner, Picture.Source.End);
        float distance = Leader?.Distance ?? 0;
        // Source y runs against up, so the lower corners take high.Y.
        Set(ref quad[0], middle - right - up, new Vector2(low.X, high.Y), ink, distance);
        Set(ref quad[1], middle + right - up, high, ink, distance);
        Set(ref quad[2], middle + right + up, new Vector2(high.X, low.Y), ink, distance);
        Set(ref quad[3], middle - right + up, low, ink, distance);
    }

    private static void Set(ref Vertex vertex, Vector2 position, Vector2 source, Ink ink, float distance)
    {
        vertex.Position = position;
        vertex.Source = source;
        vertex.Ink = ink;
        vertex.Grey = 0;
        vertex.Distance = distance;
    }
}
