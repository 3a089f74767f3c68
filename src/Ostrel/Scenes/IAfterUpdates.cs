namespace Ostrel.Scenes;

/// <summary>For components that follow what others did in this frame, such as cameras and layouts.</summary>
public interface IAfterUpdates
{
    void AfterUpdates();
}
