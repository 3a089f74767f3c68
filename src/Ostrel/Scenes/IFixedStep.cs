namespace Ostrel.Scenes;

/// <summary>For components that work every 0.02 s of game time: not at all in some frames, several times in others.</summary>
public interface IFixedStep
{
    void FixedStep();
}
