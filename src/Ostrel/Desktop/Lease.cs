namespace Ostrel.Desktop;

/// <summary>Something on the graphics card. It goes with what it stands for, see <see cref="CardStore"/>.</summary>
internal abstract class Lease : IDisposable
{
    private readonly CardStore _store;
    private readonly Action _release;
    private readonly long _bytes;
    private bool _isOver;

    /// <param name="store">Takes it back.</param>
    /// <param name="bytes">Its size, so that the runtime looks for forgotten ones in time.</param>
    /// <param name="release">Frees it on the card.</param>
    protected Lease(CardStore store, long bytes, Action release)
    {
        (_store, _bytes, _release) = (store, bytes, release);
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
            _store.Return(_release);
        }
    }
}
