namespace Ostrel.Scenes;

/// <summary>
/// For components that may have something to bring to an end when the player leaves, such as a message on its way. Until then frames run on for them,
/// in which no time passes: while he is away for some seconds, and when he closes the window for one.
/// </summary>
public interface ILastWork
{
    bool IsGoingOn { get; }
}
