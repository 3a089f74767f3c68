using System.Numerics;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.Timing;
using Velmora.ClientCore.Chance;

namespace Velmora.Spare;

/// <summary>Flies to its target at an even speed. At first it aims beside that, and less so the nearer it comes.</summary>
public sealed class RocketEffect : StageletBehaviour, IEveryFrame
{
    private float _speed;
    private Vector3 offset;
    private float? distance;

    /// <summary>World units a second.</summary>
    public FloatRange speed = 8;

    /// <summary>How far beside its target it aims, and in which direction, in degrees.</summary>
    public FloatRange offsetDistace = 1;
    public FloatRange offsetAngle = new(0, 360);

    /// <summary>Without one it stays where it is.</summary>
    [RuntimeOnly]
    public Vector3? targetPosition { get; set; }

    /// <summary>Called once, when it has arrived.</summary>
    [RuntimeOnly]
    public Action? onReach { get; set; }

    public void EveryFrame()
    {
        if (targetPosition is not { } target)
        {
            return;
        }

        Transform.Position = GetNewPosition(target);
        if (Transform.Position == target)
        {
            targetPosition = null;
            onReach?.Invoke();
        }
    }

    protected override void OnStart()
    {
        _speed = Dice.Range(speed.min, speed.max);
        var (sine, cosine) = MathF.SinCos(Dice.Range(offsetAngle.min, offsetAngle.max) * MathF.PI / 180);
        offset = new Vector3(cosine, sine, 0) * Dice.Range(offsetDistace.min, offsetDistace.max);
    }

    private static Vector3 Approach(Vector3 place, Vector3 target, float step)
    {
        var way = target - place;
        return way.Length() <= step ? target : place + Vector3.Normalize(way) * step;
    }

    private Vector3 GetNewPosition(Vector3 target)
    {
        float step = Clock.Step * _speed;
        distance ??= offset == default ? 0 : Vector3.Distance(Transform.Position, target) / offset.Length();
        offset = distance > 0 ? Approach(offset, default, step / distance.Value) : default;
        return Approach(Transform.Position, target + offset, step);
    }
}
