/*
 * Runs actions one after another on one background thread while the caller blocks, and throws
 * their exceptions again at the caller.
 */
using System.Collections.Concurrent;
using System.Runtime.ExceptionServices;

namespace Velmora.Tests.Household;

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

    /// <summary>
    /// An action must not call this on its own thread: it would wait for itself forever.
    /// </summary>
    public void Do(Action action)
    {
        work.Add(action);
        done.Wait();
        // Run sets the error before it releases the semaphore, so this is the outcome of the
        // action just awaited, as long as callers take turns.
        error?.Throw();
    }

    public T Do<T>(Func<T> find)
    {
        T found = default!;
        Action run = () => found = find();
        Do(run);
        return found;
    }

    public void Dispose()
    {
        // Ends the loop in Run once the queue is empty; without it Join would never return.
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
