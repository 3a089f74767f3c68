using System.Collections.Concurrent;

namespace Ostrel.Desktop;

/// <summary>
/// Something on the graphics card. It is given back when it is disposed, or some time after the game has forgotten
/// what it belongs to; that notice comes on another thread, so the card does the rest at its next frame.
/// </summary>
internal class Lease : IDisposable
{
    private readonly ConcurrentQueue<Action> _returns;
    private readonly Action _release;
    private readonly long _bytes;
    private bool _isOver;

    /// <param name="returns">Where the card looks for what it gets back.</param>
    /// <param name="bytes">Its size, so that the runtime looks for forgotten ones in time.</param>
    /// <param name="release">Gives it back.</param>
    public Lease(ConcurrentQueue<Action> returns, long bytes, Action release)
    {
        (_returns, _bytes, _release) = (returns, bytes, release);
        GC.AddMemoryPressure(bytes);
    }

    ~Lease() => End();

    public void Dispose()
    {
        End();
        GC.SuppressFinalize(this);
    }

    private void End()
    {
        if (!_isOver)
        {
            _isOver = true;
            GC.RemoveMemoryPressure(_bytes);
            _returns.Enqueue(_release);
        }
    }
}
