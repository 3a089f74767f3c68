namespace Ostrel.Effects;

/// <summary>The movement that a piece is making now. A new one replaces it.</summary>
public struct MotionTrack
{
    private float _time;
    private float _strength;

    public Motion? Motion { get; private set; }

    /// <summary>Whether a movement that loops ends with the round in which it is.</summary>
    public bool IsLastRound { get; set; }

    public readonly Pose Pose => Motion == null || _time < 0 ? Pose.Rest : Motion.At(_time, _strength);

    /// <param name="motion">What to do.</param>
    /// <param name="strength">1 as written, 0 not at all.</param>
    /// <param name="delay">Seconds to wait; until then the piece is at rest.</param>
    public void Play(Motion motion, float strength = 1, float delay = 0)
    {
        Motion = motion;
        _strength = strength;
        _time = -delay;
        IsLastRound = false;
    }

    public void Stop() => Motion = null;

    /// <param name="seconds">See <see cref="EffectField.Step"/>: movements stand still while a blow holds the picture.</param>
    public void Update(float seconds)
    {
        if (Motion is not { } motion)
        {
            return;
        }

        float before = _time;
        _time += seconds;
        if (motion.Loops ? IsLastRound && MathF.Floor(_time / motion.Time) > MathF.Floor(before / motion.Time) : _time >= motion.Time)
        {
            Motion = null;
        }
    }
}
