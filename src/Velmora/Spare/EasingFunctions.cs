/*
 * Passes the simpler curves on to Eases and computes the quartic, quintic and elastic ones itself.
 */
using Ostrel.Animation;

namespace Velmora.Spare;

/// <summary>Curves from 0 to 1 over t from 0 to 1.</summary>
public static class EasingFunctions
{
    public static float linear(float t) => Eases.Linear(t);

    public static float easeInQuad(float t) => Eases.In(t);

    public static float easeOutQuad(float t) => Eases.Out(t);

    public static float easeInOutQuad(float t) => Eases.InOut(t);

    public static float easeInCubic(float t) => Eases.CubicIn(t);

    public static float easeOutCubic(float t) => Eases.CubicOut(t);

    public static float easeInOutCubic(float t) => t < .5f ? 4 * t * t * t : (4 * easeInCubic(t - 1)) + 1;

    public static float easeInQuart(float t) => t * t * t * t;

    public static float easeOutQuart(float t) => 1 - easeInQuart(t - 1);

    /// <summary>
    /// An even power makes the second half's term positive, so it is subtracted, where the quintic
    /// adds its negative one. The halves meet at t = 0.5: 8 * 0.0625 and 1 - 8 * 0.0625 both give
    /// 0.5.
    /// </summary>
    public static float easeInOutQuart(float t) => t < .5f ? 8 * easeInQuart(t) : 1 - (8 * easeInQuart(t - 1));

    public static float easeInQuint(float t) => t * t * t * t * t;

    public static float easeOutQuint(float t) => 1 + easeInQuint(t - 1);

    public static float easeInOutQuint(float t) => t < .5f ? 16 * easeInQuint(t) : 1 + (16 * easeInQuint(t - 1));

    public static float easeInElastic(float t) =>
        t is 0 or 1 ? t : MathF.Pow(2, -10 * t) * MathF.Sin(4 * MathF.PI * (t + .125f));

    /// <summary>
    /// The ends are returned as they are because the formula gives only about 0.999 at t = 1. In
    /// between it overshoots, to about 1.18 at t = 0.25.
    /// </summary>
    public static float easeOutElastic(float t) =>
        t is 0 or 1 ? t : (MathF.Pow(2, -10 * t) * MathF.Sin(4 * MathF.PI * (t - .125f))) + 1;

    public static float easeInOutElastic(float t)
    {
        if (t is <= 0 or >= 1)
        {
            return Math.Clamp(t, 0, 1);
        }

        float u = (2 * t) - 1;
        // The shift of .225 is a quarter of the period .9, so the sine is -1 at u = 0 and the
        // second half starts at -0.5 + 1 = 0.5, where the first half arrives.
        float swing = .5f * MathF.Pow(2, -10 * MathF.Abs(u)) * MathF.Sin(2 * MathF.PI * (u + (u < 0 ? .225f : -.225f)) / .9f);
        return u < 0 ? swing : swing + 1;
    }
}
