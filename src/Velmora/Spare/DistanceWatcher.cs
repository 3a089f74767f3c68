using System.Numerics;
using Ostrel.Scenes;

namespace Velmora.Spare;

/// <summary>Hides its object once that comes close to another one, or when the other one is gone.</summary>
public sealed class DistanceWatcher : StageletBehaviour, IEveryFrame
{
    private const float NearSquared = 2;

    public Scenode? reference { get; set; }

    public void EveryFrame()
    {
        if (!reference.IsAlive() || Vector3.DistanceSquared(reference.Transform.Position, Transform.Position) < NearSquared)
        {
            Node.SetActive(false);
        }
    }
}
