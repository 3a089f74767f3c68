using System.Numerics;

namespace Ostrel.Effects;

/// <summary>
/// The trembling of the picture. A weaker shake never interrupts a stronger one and they don't add up,
/// so a long chain of blows stays bearable.
/// </summary>
public sealed class Shake
{
    private float _strength;
    private float _time;
    private float _age;

    /// <summary>How far everything is displaced now, in world units.</summary>
    public Vector2 Offset { get; private set; }

    private float Left => _age >= _time ? 0 : (1 - _age / _time) * (1 - _age / _time);

    /// <param name="strength">How far it goes at first, in world units.</param>
    /// <param name="time">How long it takes to calm down.</param>
    public void Start(float strength, float time)
    {
        if (strength >= _strength * Left)
        {
            (_strength, _time, _age) = (strength, time, 0);
        }
    }

    internal void Update(float seconds)
    {
        _age += seconds;
        var swing = new Vector2(MathF.Sin(_age * 71) + MathF.Sin(_age * 113), MathF.Cos(_age * 83) + MathF.Sin(_age * 131));
        Offset = swing * (_strength * Left / 2);
    }
}
