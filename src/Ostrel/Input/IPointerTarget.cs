using System.Numerics;
using Ostrel.Scenes;

namespace Ostrel.Input;

/// <summary>A surface that can be hit by the pointer.</summary>
public interface IPointerTarget
{
    Scenode Node { get; }

    /// <summary>Whether a point of the world lies on it. Its handlers are looked for from its object upwards.</summary>
    bool IsHit(Vector2 world);
}
