namespace Ostrel.Scenes;

/// <summary>For components that work in every frame while they are enabled.</summary>
public interface IEveryFrame
{
    void EveryFrame();
}
