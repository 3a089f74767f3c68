using Ostrel.Scenes;

namespace Velmora.ClientCore.SceneHelpers;

/// <summary>Keeps its object where another one is. Without that one it stays where it was last.</summary>
public sealed class PositionFollower : StageletBehaviour, IAfterUpdates
{
    public Scenode? reference { get; set; }

    public void AfterUpdates()
    {
        if (reference.Alive() is { } leader)
        {
            Transform.Position = leader.Transform.Position;
        }
    }
}
