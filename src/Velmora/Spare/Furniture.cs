using System.Numerics;
using Ostrel.Scenes;

namespace Velmora.Spare;

/// <summary>How a piece of furniture stands in its place.</summary>
public sealed class Furniture : StageletBehaviour
{
    public Vector3 m_Offset;

    /// <summary>Degrees about x, y and z.</summary>
    public Vector3 m_Rotation;
}
