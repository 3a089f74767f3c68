using Ostrel.UI;

namespace Velmora.Events.Activities;

/// <summary>Tells in the window of an event how long that still goes on. Afterwards there is nothing more to see there.</summary>
internal sealed class EventTime(Label label, Func<DateTime> end, Func<bool> isRunning)
{
    private readonly TimeLeft left = new(label);

    /// <summary>Also while none runs a developer can look at the window.</summary>
    private readonly bool wasRunning = isRunning();

    /// <summary>To be called in every frame. The home screen may have noticed first that the time is over.</summary>
    public bool IsOver() => (left.ShowUntil(end()) || !isRunning()) && wasRunning;
}
