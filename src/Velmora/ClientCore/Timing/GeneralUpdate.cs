using Velmora.ClientCore.Singletons;

namespace Velmora.ClientCore.Timing;

/// <summary>The same as <see cref="TimerManager"/>, for those who don't ask for the time.</summary>
public sealed class GeneralUpdate : Manager<GeneralUpdate>
{
    public void Register(Action? update) => TimerManager.Instance.AddDelegate(update == null ? null : _ => update());
}
