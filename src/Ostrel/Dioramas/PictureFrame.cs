using System.Numerics;

namespace Ostrel.Dioramas;

/// <summary>Where a picture lies on the canvas. It is 1000 canvas units high, and goes on beyond its edges.</summary>
/// <param name="Centre">Its middle, from the middle of the view; y upwards.</param>
/// <param name="Scale">Enlarges it.</param>
public readonly record struct PictureFrame(Vector2 Centre, float Scale)
{
    public const float Height = 1000;

    public static PictureFrame Whole { get; } = new(Vector2.Zero, 1);
}
