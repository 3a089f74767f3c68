using System.Numerics;
using System.Runtime.InteropServices;

namespace Ostrel.Drawing;

/// <summary>
/// A colour as the graphics card gets it: multiplied by its alpha. What is drawn with its alpha covers what
/// lies behind; with alpha 0 it only adds light. So both kinds mix freely in one draw call.
/// </summary>
[StructLayout(LayoutKind.Sequential)]
public readonly record struct Ink(byte R, byte G, byte B, byte A)
{
    public static Ink White { get; } = new(255, 255, 255, 255);

    public static implicit operator Ink(Colour colour) => Mix(colour, 1);

    /// <param name="colour">The colour.</param>
    /// <param name="opacity">Multiplies its alpha.</param>
    /// <param name="glow">0 covers what is behind, 1 only adds light.</param>
    public static Ink Mix(Colour colour, float opacity, float glow = 0)
    {
        float alpha = colour.A / 255f * Math.Clamp(opacity, 0, 1);
        return new Ink(
            (byte)(colour.R * alpha + .5f), (byte)(colour.G * alpha + .5f), (byte)(colour.B * alpha + .5f), (byte)(255 * alpha * (1 - glow) + .5f));
    }

    /// <summary>The same for colours as numbers from 0 to 1.</summary>
    public static Ink Mix(Vector3 colour, float opacity, float glow = 0)
    {
        float alpha = Math.Clamp(opacity, 0, 1);
        colour = Vector3.Clamp(colour, Vector3.Zero, Vector3.One) * (alpha * 255);
        return new Ink((byte)(colour.X + .5f), (byte)(colour.Y + .5f), (byte)(colour.Z + .5f), (byte)(255 * alpha * (1 - glow) + .5f));
    }

    public static Ink Lerp(Ink from, Ink to, float share)
    {
        return new Ink(Mix(from.R, to.R), Mix(from.G, to.G), Mix(from.B, to.B), Mix(from.A, to.A));

        byte Mix(byte a, byte b) => (byte)(a + (b - a) * share + .5f);
    }
}
