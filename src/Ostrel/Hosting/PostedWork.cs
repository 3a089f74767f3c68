using System.Collections.Concurrent;

namespace Ostrel.Hosting;

/// <summary>The way back to the game's thread: what others post here, every <c>await</c> among it, runs at the start of a frame.</summary>
internal sealed class PostedWork : SynchronizationContext
{
    private readonly ConcurrentQueue<(SendOrPostCallback Work, object? State)> _waiting = new();
    private readonly SynchronizationContext? _former = Current;
    private volatile bool _isOver;

    /// <summary>Makes it the one to which this thread's awaits return.</summary>
    public void Install() => SetSynchronizationContext(this);

    public override void Post(SendOrPostCallback work, object? state)
    {
        if (!_isOver)
        {
            _waiting.Enqueue((work, state));
        }
    }

    public override void Send(SendOrPostCallback work, object? state)
    {
        if (Current != this)
        {
            throw new NotSupportedException("Nobody can wait for the game's next frame, which may be far away: post it.");
        }

        work(state);
    }

    public override SynchronizationContext CreateCopy() => this;

    /// <summary>Runs what has come in. What that posts in turn waits for the next frame, so that <c>await Task.Yield()</c> lasts one.</summary>
    public void Run()
    {
        for (int count = _waiting.Count; count > 0 && _waiting.TryDequeue(out var entry); count--)
        {
            try
            {
                entry.Work(entry.State);
            }
            catch (Exception error)
            {
                Log.Error($"Posted work: {error}");
            }
        }
    }

    /// <summary>From now on nothing runs, and whoever still posts does so in vain.</summary>
    public void End()
    {
        _isOver = true;
        _waiting.Clear();
        if (Current == this)
        {
            SetSynchronizationContext(_former);
        }
    }
}
