using System.Numerics;
using Ostrel.Hosting;

namespace Ostrel.Sound;

/// <summary>Where in the world the player hears from.</summary>
public static class Listener
{
    private static readonly PerGame<Vector3> Place = new();

    public static Vector3 Position
    {
        get => Place.Value;
        set => Place.Value = value;
    }
}
