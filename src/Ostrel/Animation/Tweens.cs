using System.Numerics;
using Ostrel.Scenes;

namespace Ostrel.Animation;

/// <summary>Starts movements. All of them begin where the thing stands now.</summary>
public static class Tweens
{
    /// <summary>Moves any value; <paramref name="set"/> gets the eased share of the way.</summary>
    /// <param name="target">What it belongs to; the tween ends with it.</param>
    /// <param name="property">Names the value: a new tween of that name on the target ends the old one.</param>
    /// <param name="seconds">How long it takes.</param>
    /// <param name="set">Sets the value.</param>
    /// <param name="ease">How the movement spreads over the time.</param>
    public static Tween Start(SceneObject target, string property, float seconds, Action<float> set, Ease? ease = null)
    {
        var tween = new Tween(target, property, seconds, ease, set);
        TweenRunner.Main.Add(tween);
        return tween;
    }

    public static Tween ScaleTo(this Transform transform, Vector3 scale, float seconds, Ease? ease = null)
    {
        var start = transform.LocalScale;
        return Start(transform.Node, "scale", seconds, share => transform.LocalScale = Vector3.Lerp(start, scale, share), ease);
    }

    public static Tween ScaleTo(this Transform transform, float scale, float seconds, Ease? ease = null) =>
        transform.ScaleTo(new Vector3(scale), seconds, ease);

    /// <summary>To a place relative to the parent.</summary>
    public static Tween MoveTo(this Transform transform, Vector3 position, float seconds, Ease? ease = null)
    {
        var start = transform.LocalPosition;
        return Start(transform.Node, "place", seconds, share => transform.LocalPosition = start + (position - start) * share, ease);
    }

    /// <summary>To a place in the world.</summary>
    public static Tween FlyTo(this Transform transform, Vector3 position, float seconds, Ease? ease = null)
    {
        var start = transform.Position;
        return Start(transform.Node, "place", seconds, share => transform.Position = start + (position - start) * share, ease);
    }

    /// <summary>Along a smooth curve through points in the world.</summary>
    public static Tween FlyAlong(this Transform transform, ReadOnlySpan<Vector3> points, float seconds, Ease? ease = null)
    {
        var curve = new SmoothPath([transform.Position, .. points]);
        return Start(transform.Node, "place", seconds, share => transform.Position = curve.At(share), ease);
    }

    /// <summary>Over a bend to something that may move meanwhile.</summary>
    /// <param name="transform">What flies.</param>
    /// <param name="bend">A point in the world.</param>
    /// <param name="findEnd">Tells where the end is now. If it gives null, the end stays where it was.</param>
    /// <param name="seconds">How long it takes.</param>
    /// <param name="ease">How the movement spreads over the time.</param>
    public static Tween FlyAfter(this Transform transform, Vector3 bend, Func<Vector3?> findEnd, float seconds, Ease? ease = null)
    {
        var first = findEnd() ?? transform.Position;
        var end = first;
        var curve = new SmoothPath([transform.Position, bend, first]);
        return Start(transform.Node, "place", seconds, share =>
        {
            end = findEnd() ?? end;
            transform.Position = curve.At(share) + (end - first) * share;
        }, ease);
    }

    public static Tween SlideTo(this RectTransform rect, Vector2 anchoredPosition, float seconds, Ease? ease = null)
    {
        var start = rect.AnchoredPosition;
        return Start(rect.Node, "place", seconds, share => rect.AnchoredPosition = start + (anchoredPosition - start) * share, ease);
    }

    /// <summary>By degrees, counter-clockwise.</summary>
    public static Tween TurnBy(this Transform transform, float degrees, float seconds, Ease? ease = null)
    {
        float start = transform.LocalAngle;
        return Start(transform.Node, "turn", seconds, share => transform.LocalAngle = start + degrees * share, ease);
    }

    /// <summary>Counts a whole number up or down. Its first step comes at once, so that nobody waits for one more.</summary>
    public static Tween Count(SceneObject target, int from, int to, float seconds, Action<int> set)
    {
        int way = Math.Abs(to - from), step = Math.Sign(to - from);
        return Start(target, "count", seconds, share => set(from + step * (int)MathF.Ceiling(way * share)), Eases.Out);
    }

    /// <summary>Ends all movements of an object at once, each at its end.</summary>
    public static void FinishMoves(this Scenode node) => TweenRunner.Main.FinishAll(node);
}
