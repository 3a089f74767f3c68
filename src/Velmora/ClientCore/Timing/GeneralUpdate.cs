using Ostrel.Scenes;
using Velmora.ClientCore.GameEvents;
using Velmora.ClientCore.Singletons;

namespace Velmora.ClientCore.Timing;

/// <summary>The same as <see cref="TimerManager"/>, for those who don't ask for the time.</summary>
public sealed class GeneralUpdate : Manager<GeneralUpdate>, IEveryFrame
{
    private readonly Event m_Updates = new();

    public void Register(Action? update) => m_Updates.AddListener(update);

    public void EveryFrame() => m_Updates.Invoke();
}
