namespace Ostrel.Input;

/// <summary>What the first finger does; on the desktop it is the mouse with its button down.</summary>
public enum TouchPhase
{
    None,
    Began,
    Moved,
    Stationary,
    Ended,
}
