/*
 * Hands actions through a queue to one background thread and holds the caller on a semaphore until
 * his has run; an exception caught there is thrown again at the caller.
 */
using System.Collections.Concurrent;
using System.Runtime.ExceptionServices;

namespace Velmora.Tests.Family;

/// <summary>A thread for one of several games that run side by side. Whoever has something done there waits for it.</summary>
internal sealed class GameThread : IDisposable
{
    private readonly BlockingCollection<Action> work = [];
    private readonly SemaphoreSlim done = new(0);
    private readonly Thread thread;
    private ExceptionDispatchInfo? error;

    public GameThread()
    {
        thread = new Thread(Run) { IsBackground = true };
        thread.Start();
    }

    public void Do(Action action)
    {
        work.Add(action);
        done.Wait();
        // Run clears the error before each action, so a failure doesn't reach the next caller.
        error?.Throw();
    }

    public T Get<T>(Func<T> find)
    {
        T found = default!;
        Do(() => found = find());
        return found;
    }

    public void Dispose()
    {
        // Ends the loop in Run once the queue is empty; without it Join would wait for ever.
        work.CompleteAdding();
        thread.Join();
        work.Dispose();
        done.Dispose();
    }

    private void Run()
    {
        foreach (var action in work.GetConsumingEnumerable())
        {
            error = null;
            try
            {
                action();
            }
            catch (Exception fault)
            {
                error = ExceptionDispatchInfo.Capture(fault);
            }

            done.Release();
        }
    }
}
