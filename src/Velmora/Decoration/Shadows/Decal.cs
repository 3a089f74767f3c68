using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Models;

namespace Velmora.Decoration.Shadows;

/// <summary>Throws the soft shadow of a piece onto the floor and what stands around. It looks along the third axis of its box.</summary>
public sealed class Decal(Piece target, Matrix4x4 place, Task<Page> sprite)
{
    public Piece m_Target { get; } = target;

    /// <summary>From the cube of side 1 into the room.</summary>
    public Matrix4x4 Place { get; } = place;

    public Task<Page> Sprite { get; } = sprite;

    public float MaxAngle { get; init; } = 90;

    public float Offset { get; init; } = .009f;
}
