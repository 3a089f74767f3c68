using Ostrel.Hosting;
using Ostrel.Scenes;
using Velmora.ClientCore.Singletons;

namespace Velmora.ClientCore.Machine;

/// <summary>Tells when the back key goes down; on a keyboard that is Escape.</summary>
public sealed class Device : Manager<Device>, IEveryFrame
{
    private readonly Listeners backButtonCallbacks = new();
    private bool wasDown;

    public void AddBackButtonCallback(Action? callback) => backButtonCallbacks.Add(callback);

    public void RemoveBackButtonCallback(Action? callback) => backButtonCallbacks.Remove(callback);

    public void EveryFrame()
    {
        var window = RunningGame.Current.Host.Window;

        // A key that is held counts as pressed again and again.
        if (window.WasPressed(Key.Escape) && !wasDown)
        {
            backButtonCallbacks.Call();
        }

        wasDown = window.IsDown(Key.Escape);
    }
}
