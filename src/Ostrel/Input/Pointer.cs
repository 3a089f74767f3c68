using System.Numerics;

namespace Ostrel.Input;

/// <summary>The mouse, which is the first finger, too.</summary>
public static class Pointer
{
    /// <summary>Pixels from the lower left corner of the window.</summary>
    public static Vector2 Position => Router.Position;

    /// <summary>By how much it has moved since the last frame.</summary>
    public static Vector2 Delta => Router.Delta;

    public static bool IsDown => Router.IsDown;

    public static bool WentDown => Router.Phase == TouchPhase.Began;

    public static bool WentUp => Router.Phase == TouchPhase.Ended;

    public static TouchPhase Phase => Router.Phase;

    /// <summary>Whether the press belongs to the UI, from the frame in which it began until its release is over.</summary>
    public static bool IsTaken => Router.IsTaken;

    private static PointerRouter Router => PointerRouter.Main;

    /// <summary>Whoever uses a press takes it, so that nobody else acts on it.</summary>
    public static void Take() => Router.IsTaken = true;
}
