using Ostrel.Scenes;
using Velmora.AppShell.Windows;
using Velmora.Level.Session;

namespace Velmora.Level.Display;

/// <summary>A window over a level that is being played. What was still at work when it opened may win the level, or lose it: then the window goes.</summary>
public abstract class LevelWindow : PopWindow, IEveryFrame
{
    public void EveryFrame()
    {
        if (SessionInfo.current is { rule.CanBeLeft: false })
        {
            CloseButtonClick();
        }
    }
}
