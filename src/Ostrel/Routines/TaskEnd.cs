/*
 * Lets a routine wait for a task and logs its error; a cancelled task has no Exception and ends
 * silently.
 */
using Ostrel.Hosting;

namespace Ostrel.Routines;

internal sealed class TaskEnd(Task task) : IWaitCondition
{
    public bool KeepsWaiting()
    {
        if (!task.IsCompleted)
        {
            return true;
        }

        if (task.Exception is { } error)
        {
            Log.Error($"What a routine waited for: {error.GetBaseException()}");
        }

        return false;
    }
}
