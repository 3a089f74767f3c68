using System.Numerics;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.UI;

#pragma warning disable VEL003 // The canvas fits itself to the window.
namespace Ostrel.Input;

/// <summary>Where the points of the window lie in the world of the UI: its origin is the middle of the window.</summary>
public static class UiView
{
    public static float WorldUnitsAPixel
    {
        get
        {
            var window = RunningGame.Current.Host.Window;
            return window.Width <= 0 ? 1 : UiCanvas.FitTo(window.Width, window.Height).X / UiCanvas.UnitsAWorldUnit / window.Width;
        }
    }

    /// <summary>What the UI camera has to show, in world units.</summary>
    public static Area Seen
    {
        get
        {
            var window = RunningGame.Current.Host.Window;
            var size = UiCanvas.FitTo(Math.Max(window.Width, 1), Math.Max(window.Height, 1)) / UiCanvas.UnitsAWorldUnit;
            return new Area(-size / 2, size);
        }
    }

    public static Vector3 ToWorld(Vector2 screen)
    {
        var window = RunningGame.Current.Host.Window;
        return new Vector3((screen - new Vector2(window.Width, window.Height) / 2) * WorldUnitsAPixel, 0);
    }

    public static Vector2 ToScreen(Vector3 world)
    {
        var window = RunningGame.Current.Host.Window;
        return new Vector2(world.X, world.Y) / WorldUnitsAPixel + new Vector2(window.Width, window.Height) / 2;
    }
}
