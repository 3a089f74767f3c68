using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.Timing;

namespace Ostrel.Routines;

/// <summary>A running routine. Stopping one that has ended does nothing.</summary>
public sealed class Routine : IWaitCondition
{
    private readonly Stack<IEnumerator<Wait>> _steps = new(2);
    private readonly StageletBehaviour _owner;
    private Wait _wait;
    private double _wakeTime;
    private bool _isStepping;
    private bool _isStopped;

    internal Routine(StageletBehaviour owner, IEnumerator<Wait> steps)
    {
        _owner = owner;
        _steps.Push(steps);
        owner.RoutineCount++;
    }

    public bool IsRunning { get; private set; } = true;

    internal int ResumeFrame { get; private set; }

    internal bool WaitsForEndOfFrame => _wait.Kind == WaitKind.EndOfFrame;

    /// <summary>
    /// Ends it and disposes its steps, the innermost first, so that their "finally" runs. Called from inside
    /// its own step, that step runs on to its next wait first.
    /// </summary>
    public void Stop()
    {
        _isStopped = true;
        if (!_isStepping)
        {
            End();
        }
    }

    public override string ToString() => $"A routine of {_owner}";

    bool IWaitCondition.KeepsWaiting() => IsRunning;

    internal bool Belongs(StageletBehaviour owner) => ReferenceEquals(_owner, owner);

    internal bool IsDue() => _wait.Kind switch
    {
        WaitKind.Seconds => Clock.Now >= _wakeTime,
        WaitKind.RealSeconds => Clock.RealNow >= _wakeTime,
        WaitKind.Condition => IsConditionMet(_wait.Subject),
        _ => true,
    };

    /// <summary>Runs up to the next wait.</summary>
    internal void Step()
    {
        _isStepping = true;
        try
        {
            while (!_isStopped && _steps.TryPeek(out var steps))
            {
                if (!steps.MoveNext())
                {
                    _steps.Pop().Dispose();
                    continue;
                }

                var wait = steps.Current;
                if (wait.Kind != WaitKind.Steps)
                {
                    Sleep(wait);
                    break;
                }

                _steps.Push((IEnumerator<Wait>)wait.Subject!);
            }
        }
        catch (Exception error)
        {
            _isStopped = true;
            Log.Error($"{this}: {error}");
        }

        _isStepping = false;
        if (_isStopped || _steps.Count == 0)
        {
            End();
        }
    }

    private static bool IsConditionMet(object? subject) => subject is IWaitCondition condition
        ? !condition.KeepsWaiting()
        : ((Func<bool>)subject!)();

    private void Sleep(Wait wait)
    {
        ResumeFrame = Clock.FrameCount + 1;
        double now = wait.Kind == WaitKind.Seconds ? Clock.Now : Clock.RealNow;
        if (wait.Kind == WaitKind.Seconds && _wait.Kind == WaitKind.Seconds)
        {
            // It was over before this frame began. Many short waits in a row would add all that up.
            now = Math.Max(_wakeTime, now - Clock.Step);
        }

        _wakeTime = now + wait.Length;
        _wait = wait;
    }

    private void End()
    {
        if (!IsRunning)
        {
            return;
        }

        IsRunning = false;
        _owner.RoutineCount--;
        while (_steps.TryPop(out var steps))
        {
            try
            {
                steps.Dispose();
            }
            catch (Exception error)
            {
                Log.Error($"{this}, its end: {error}");
            }
        }
    }
}
