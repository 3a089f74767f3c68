using Ostrel.Scenes;
using Ostrel.Timing;
using Velmora.ClientCore.GameEvents;
using Velmora.ClientCore.Singletons;

namespace Velmora.ClientCore.Timing;

/// <summary>Calls services that are no scene components in every frame, with the game time since the last one.</summary>
public sealed class TimerManager : Manager<TimerManager>, IEveryFrame
{
    private readonly Event<float> timerDelegates = new();

    /// <summary>It is called until the game ends, as often a frame as it was added.</summary>
    public void AddDelegate(Action<float>? update) => timerDelegates.Add(update);

    public void EveryFrame() => timerDelegates.Call(Clock.Step);
}
