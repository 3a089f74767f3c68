using Ostrel.Routines;
using Ostrel.Scenes;

namespace Velmora.ClientCore.Timing;

public static class TimeSheduler
{
    /// <summary>Calls the task once, after seconds of game time; never if the component's object is destroyed or hidden before.</summary>
    public static void Schedule(StageletBehaviour component, float delay, Action task)
    {
        component.StartRoutine(CallLater());

        IEnumerator<Wait> CallLater()
        {
            yield return Wait.Seconds(delay);
            task();
        }
    }
}
