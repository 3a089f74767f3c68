using System.Numerics;
using Ostrel.Drawing;

namespace Ostrel.Models;

/// <summary>A material of models.</summary>
/// <param name="Colour">Its colour.</param>
/// <param name="Finish">How it takes light.</param>
/// <param name="Pattern">What is drawn on it.</param>
/// <param name="Second">The pattern's other colour.</param>
/// <param name="Tile">The width of one repeat in metres, where the pattern lies on the surface itself.</param>
public sealed record Surface(Colour Colour, Finish Finish, Pattern Pattern, Colour Second, float Tile)
{
    /// <summary>The colour as sums of light need it.</summary>
    public Vector3 Linear { get; } = Straighten(Colour);

    /// <summary>What the corners of a mesh carry of it: the root of the linear colour, and the finish.</summary>
    internal Ink Ink { get; } = Pack(Colour, (byte)Finish);

    /// <summary>The same for the second colour, in one number.</summary>
    internal float SecondInk { get; } = Pack(Second, 0) is var ink ? ink.R << 16 | ink.G << 8 | ink.B : 0;

    private static Ink Pack(Colour colour, byte finish)
    {
        var root = Vector3.SquareRoot(Straighten(colour)) * 255 + new Vector3(.5f);
        return new Ink((byte)root.X, (byte)root.Y, (byte)root.Z, finish);
    }

    private static Vector3 Straighten(Colour colour) =>
        new(MathF.Pow(colour.R / 255f, 2.2f), MathF.Pow(colour.G / 255f, 2.2f), MathF.Pow(colour.B / 255f, 2.2f));
}
