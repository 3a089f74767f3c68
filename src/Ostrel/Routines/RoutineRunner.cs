/*
 * Keeps the started routines and steps them when their waits are over. Start runs the first step
 * at once, Resume serves waits other than the end of the frame, and EndFrame serves that one.
 * Ended routines stay listed until EndFrame removes them, so indexes hold while a step starts or
 * stops others.
 */
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.Timing;

namespace Ostrel.Routines;

internal sealed class RoutineRunner
{
    private readonly List<Routine> _routines = [];

    public Routine Start(StageletBehaviour owner, IEnumerator<Wait> steps)
    {
        var routine = new Routine(owner, steps);
        if (owner.IsLeaving || !owner.Node.IsActive)
        {
            Log.Error($"{owner} is not active and can't start a routine.");
            // The constructor has already raised the owner's RoutineCount; this lowers it again
            // and disposes the steps.
            routine.Stop();
            return routine;
        }

        // Listed before its first step, so that StopAll finds it even when called from inside that
        // step.
        _routines.Add(routine);
        routine.Step();
        return routine;
    }

    /// <summary>Lets those run on whose wait is over; what they start runs up to its first wait and then waits for the next frame.</summary>
    public void Resume()
    {
        int count = _routines.Count;
        for (int i = 0; i < count; i++)
        {
            var routine = _routines[i];
            if (routine.IsRunning && !routine.WaitsForEndOfFrame && routine.ResumeFrame <= Clock.FrameCount && IsDue(routine))
            {
                routine.Step();
            }
        }
    }

    public void EndFrame()
    {
        bool hasEnded = false;
        int count = _routines.Count;
        for (int i = 0; i < count; i++)
        {
            if (_routines[i].IsRunning && _routines[i].WaitsForEndOfFrame)
            {
                _routines[i].Step();
            }

            hasEnded |= !_routines[i].IsRunning;
        }

        if (hasEnded)
        {
            _routines.RemoveAll(static routine => !routine.IsRunning);
        }
    }

    public void StopAll(StageletBehaviour owner)
    {
        // The count falls as routines end, so the search can finish before the start of the list.
        for (int i = _routines.Count - 1; i >= 0 && owner.RoutineCount > 0; i--)
        {
            if (_routines[i].Belongs(owner))
            {
                _routines[i].Stop();
            }
        }
    }

    private static bool IsDue(Routine routine)
    {
        try
        {
            return routine.IsDue();
        }
        catch (Exception error)
        {
            Log.Error($"{routine}, what it waits for: {error}");
            // A condition that throws ends its own routine, and the loop in Resume goes on.
            routine.Stop();
            return false;
        }
    }
}
