using Ostrel.Scenes;

namespace Ostrel.Drawing;

/// <summary>Where in the world something shows.</summary>
/// <param name="Area">Outside of it nothing is seen.</param>
/// <param name="FadeStart">From this height on it fades upwards.</param>
/// <param name="FadeEnd">Here it is gone.</param>
public readonly record struct ClipShape(Area Area, float FadeStart = float.MaxValue, float FadeEnd = float.MaxValue)
{
    /// <summary>The part where everything is seen as it is.</summary>
    internal Area Clear => Area with { Size = Area.Size with { Y = MathF.Max(MathF.Min(FadeStart - Area.Corner.Y, Area.Size.Y), 0) } };

    /// <summary>The part above that.</summary>
    internal Area Fading => new(Area.Corner with { Y = Clear.End.Y }, Area.Size with { Y = Area.Size.Y - Clear.Size.Y });

    public static implicit operator ClipShape(Area area) => new(area);

    /// <summary>What shows through both.</summary>
    public ClipShape Intersect(ClipShape other) =>
        new(Area.Intersect(other.Area), MathF.Min(FadeStart, other.FadeStart), MathF.Min(FadeEnd, other.FadeEnd));

    internal float GetOpacity(float height) => Math.Clamp((FadeEnd - height) / (FadeEnd - FadeStart), 0, 1);
}
