using System.Numerics;
using System.Runtime.InteropServices;

namespace Ostrel.Drawing;

/// <summary>A corner of a quad, in world units.</summary>
[StructLayout(LayoutKind.Sequential)]
public struct Vertex
{
    public Vector2 Position;

    /// <summary>The place on the page, in shares of its size, y downwards.</summary>
    public Vector2 Source;

    public Ink Ink;

    /// <summary>Which of the bound pages; the batch fills it in.</summary>
    public float PageNumber;

    /// <summary>1 takes all colour out, 0 leaves it.</summary>
    public float Grey;

    /// <summary>From 0 to 1, how far away it is; counts only where a <see cref="Foreground"/> may hide it.</summary>
    public float Distance;
}
