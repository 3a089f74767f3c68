using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Timing;

namespace Velmora.Spare;

/// <summary>The same as <see cref="TimerManager"/>, for those who don't ask for the time.</summary>
public sealed class GeneralUpdate : Manager<GeneralUpdate>
{
    public void Register(Action? update) => TimerManager.Instance.AddDelegate(update == null ? null : _ => update());
}
