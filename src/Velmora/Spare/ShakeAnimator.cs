using System.Numerics;
using Ostrel.Hosting;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Timing;

namespace Velmora.Spare;

/// <summary>Shakes a single object; <see cref="Ostrel.Effects.Shake"/> shakes the whole picture.</summary>
public static class ShakeAnimator
{
    /// <param name="target">What is shaken.</param>
    /// <param name="time">How long, at a factor of 1.</param>
    /// <param name="shakeAmount">How far it goes from its place at most.</param>
    /// <param name="decreaseFactor">How many times faster that time passes.</param>
    public static IEnumerator<Wait> ShakeObject(Transform target, float time, float shakeAmount, float decreaseFactor)
    {
        var place = target.LocalPosition;
        for (; time > 0; time -= Clock.Step * decreaseFactor)
        {
            target.LocalPosition = place + GetPointInBall() * shakeAmount;
            yield return Wait.Frame;
        }

        target.LocalPosition = place;
    }

    private static Vector3 GetPointInBall()
    {
        Vector3 point;
        do
        {
            point = new Vector3(Dice.Range(-1f, 1f), Dice.Range(-1f, 1f), Dice.Range(-1f, 1f));
        }
        while (point.LengthSquared() > 1);

        return point;
    }
}
