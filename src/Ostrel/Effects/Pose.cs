using System.Numerics;

namespace Ostrel.Effects;

/// <summary>How a piece is drawn at this moment, apart from its place on the board.</summary>
/// <param name="Offset">How far from its place, in world units.</param>
/// <param name="Scale">1 is its own size.</param>
/// <param name="Turn">Degrees, counter-clockwise.</param>
/// <param name="Alpha">0 is invisible.</param>
/// <param name="Light">Light added to the picture; 1 doubles it.</param>
public readonly record struct Pose(Vector2 Offset, Vector2 Scale, float Turn, float Alpha, float Light)
{
    public static readonly Pose Rest = new(Vector2.Zero, Vector2.One, 0, 1, 0);
}
