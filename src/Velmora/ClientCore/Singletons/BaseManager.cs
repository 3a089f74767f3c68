namespace Velmora.ClientCore.Singletons;

/// <summary>The same with a beginning, and a way to start anew.</summary>
public abstract class BaseManager<T> : CommonSingleton<T>, IManager
    where T : BaseManager<T>, new()
{
    public bool IsInit { get; private set; }

    /// <summary>Called once, inside the first access to <see cref="CommonSingleton{T}.Instance"/>.</summary>
    public virtual void Init() => IsInit = true;

    public virtual void Reset()
    {
    }

    public virtual void Clear()
    {
    }

    private protected sealed override void OnFirstAccess() => Init();
}
