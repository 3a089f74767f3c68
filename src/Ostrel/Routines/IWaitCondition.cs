namespace Ostrel.Routines;

/// <summary>A wait of its own kind.</summary>
public interface IWaitCondition
{
    /// <summary>Asked once a frame.</summary>
    bool KeepsWaiting();
}
