using System.Numerics;
using Ostrel.Models;

namespace Velmora.Decoration.Rooms;

/// <summary>How a piece arrives: it falls in from a little above, gives way and settles. What hangs on a wall swells instead.</summary>
internal static class Bounce
{
    public const float Seconds = .7f;

    /// <summary>The share of the time that it falls.</summary>
    public const float Landing = .22f;

    private const float Height = .28f;
    private const float Squash = .2f;

    /// <summary>Not for floors and walls.</summary>
    public static bool Suits(Extent piece) => MathF.Min(piece.Size.X, piece.Size.Z) < 3;

    /// <summary>What it needs on its way.</summary>
    public static Extent GetRoom(Extent piece)
    {
        var margin = piece.Size * .12f + new Vector3(.02f);
        return new Extent(piece.Low - margin, piece.High + margin + new Vector3(0, Height, 0));
    }

    /// <param name="piece">What bounces.</param>
    /// <param name="share">From 0 to 1.</param>
    public static Matrix4x4 GetMove(Extent piece, float share)
    {
        bool isStanding = piece.Low.Y < .3f;
        var pivot = (piece.Low + piece.High) / 2;
        float since = MathF.Max(0, share - Landing) / (1 - Landing);
        float wave = MathF.Exp(-4 * since) * (1 - since);
        if (!isStanding)
        {
            return Scale(new Vector3(1 - .3f * MathF.Exp(-5 * share) * (1 - share) * MathF.Cos(share * 10)), pivot);
        }

        float tall = 1 - Squash * wave * MathF.Sin(since * 10), falling = MathF.Min(share / Landing, 1);
        return Scale(new Vector3(1 + (1 - tall) / 2, tall, 1 + (1 - tall) / 2), pivot with { Y = piece.Low.Y })
            * Matrix4x4.CreateTranslation(0, Height * (1 - falling * falling), 0);
    }

    private static Matrix4x4 Scale(Vector3 scale, Vector3 pivot) =>
        Matrix4x4.CreateTranslation(-pivot) * Matrix4x4.CreateScale(scale) * Matrix4x4.CreateTranslation(pivot);
}
