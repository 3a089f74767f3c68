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
    public Vector3 Linear { get; } = new(Straighten(Colour.R), Straighten(Colour.G), Straighten(Colour.B));

    private static float Straighten(byte channel) => MathF.Pow(channel / 255f, 2.2f);
}
