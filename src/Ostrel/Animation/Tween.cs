using Ostrel.Hosting;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Timing;

namespace Ostrel.Animation;

/// <summary>
/// A value on its way. It ends silently when what it moves has been destroyed; a new tween on the same
/// property ends the old one. Routines can wait for it.
/// </summary>
public sealed class Tween : IWaitCondition
{
    private readonly Action<float> _set;
    private readonly Ease _ease;
    private readonly float _seconds;
    private Action? _then;
    private double _age;
    private int _rounds = 1;
    private bool _isUnscaled;

    internal Tween(SceneObject target, string property, float seconds, Ease? ease, Action<float> set)
    {
        Target = target;
        Property = property;
        _seconds = seconds;
        _ease = ease ?? Eases.Out;
        _set = set;
    }

    public bool IsRunning { get; private set; } = true;

    internal SceneObject Target { get; }

    /// <summary>Where the target stands.</summary>
    internal Scenode Node => Target is StageletBehaviour component ? component.Node : (Scenode)Target;

    internal string Property { get; }

    /// <summary>Waits before it begins.</summary>
    public Tween After(float seconds)
    {
        _age -= seconds;
        return this;
    }

    /// <summary>Begins anew each time it has ended; without a number, until it is stopped.</summary>
    public Tween Repeat(int rounds = int.MaxValue)
    {
        _rounds = rounds;
        return this;
    }

    /// <summary>Moves on while the game's time stands still.</summary>
    public Tween Unscaled()
    {
        _isUnscaled = true;
        return this;
    }

    /// <summary>What to do when it has arrived; not when it is stopped or its target is gone.</summary>
    public Tween Then(Action action)
    {
        _then += action;
        return this;
    }

    /// <summary>Leaves the value where it is.</summary>
    public void Stop() => IsRunning = false;

    /// <summary>Brings the value to its end at once.</summary>
    public void Finish()
    {
        if (IsRunning && Target.IsAlive())
        {
            Arrive();
        }
    }

    bool IWaitCondition.KeepsWaiting() => IsRunning && Target.IsAlive();

    /// <summary>For a movement that comes again and again.</summary>
    internal void Restart()
    {
        _age = 0;
        if (!IsRunning)
        {
            TweenRunner.Main.Add(this);
            IsRunning = true;
        }
    }

    internal void Advance()
    {
        if (!Target.IsAlive())
        {
            IsRunning = false;
            return;
        }

        _age += _isUnscaled ? Clock.UnscaledStep : Clock.Step;
        if (_age < 0)
        {
            return;
        }

        if (_age < _seconds)
        {
            Set((float)(_age / _seconds));
        }
        else if (--_rounds > 0)
        {
            _age -= Math.Max(_seconds, 1e-3);
            Set(Math.Clamp((float)(_age / _seconds), 0, 1));
        }
        else
        {
            Arrive();
        }
    }

    private void Arrive()
    {
        IsRunning = false;
        Set(1);
        try
        {
            _then?.Invoke();
        }
        catch (Exception error)
        {
            Log.Error($"The end of a movement of {Target}: {error}");
        }
    }

    /// <summary>A mistake ends this movement, not the others.</summary>
    private void Set(float share)
    {
        try
        {
            _set(_ease(share));
        }
        catch (Exception error)
        {
            IsRunning = false;
            Log.Error($"A movement of {Target}: {error}");
        }
    }
}
