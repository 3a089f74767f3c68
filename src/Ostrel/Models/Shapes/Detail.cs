using System.Numerics;

namespace Ostrel.Models.Shapes;

/// <summary>How finely a shape is cut: large parts need corners for the baked light, small ones must stay cheap.</summary>
internal static class Detail
{
    /// <summary>The longest edge of a flat part, since baked light lives in the corners.</summary>
    public const float Cell = .14f;

    /// <summary>Neighbouring faces share a normal when they meet at less than 40 degrees (the cosine).</summary>
    public const float SmoothCorner = .76f;

    public static int GetBevelSteps(float radius) => radius < .016f ? 1 : radius < .05f ? 2 : 4;

    public static int GetSides(float radius) => radius < .02f ? 8 : radius < .04f ? 12 : radius < .08f ? 16 : radius < .15f ? 24 : 32;

    public static int GetBallSegments(Vector3 size)
    {
        float widest = MathF.Max(size.X, MathF.Max(size.Y, size.Z));
        return widest < .051f ? 3 : widest < .08f ? 4 : widest < .14f ? 5 : widest < .2f ? 6 : 8;
    }
}
