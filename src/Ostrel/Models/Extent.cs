/*
 * Keeps a box by its lowest and highest corner and answers questions about it for building, baking
 * and picking. Each Include returns a new box, so a caller grows one from Nothing and must keep
 * the result.
 */
using System.Numerics;
using System.Runtime.CompilerServices;
using Ostrel.Drawing;
using Ostrel.Scenes;

namespace Ostrel.Models;

/// <summary>An upright box around something.</summary>
public readonly record struct Extent(Vector3 Low, Vector3 High)
{
    /// <summary>
    /// Low lies above High, so the first point included becomes both, and it touches no ordinary
    /// box.
    /// </summary>
    public static Extent Nothing { get; } = new(new Vector3(float.MaxValue), new Vector3(float.MinValue));

    public Vector3 Size => High - Low;

    public Extent Include(Vector3 point) => new(Vector3.Min(Low, point), Vector3.Max(High, point));

    public Extent Include(Extent other) => new(Vector3.Min(Low, other.Low), Vector3.Max(High, other.High));

    /// <summary>
    /// Boxes that only share a side touch, too.
    /// </summary>
    public bool Touches(Extent other) => Vector3.LessThanOrEqualAll(Low, other.High) && Vector3.LessThanOrEqualAll(other.Low, High);

    /// <summary>The rectangle around its corners in a flat picture.</summary>
    public Area Project(Func<Vector3, Vector2> getPoint)
    {
        Vector2 low = new(float.MaxValue), high = new(float.MinValue);
        for (int i = 0; i < 8; i++)
        {
            // The bits of i choose the corner: 5 is 101 in binary, so high X, low Y, high Z.
            var point = getPoint(Low + Size * new Vector3(i & 1, (i >> 1) & 1, i >> 2));
            (low, high) = (Vector2.Min(low, point), Vector2.Max(high, point));
        }

        return new Area(low, high - low);
    }

    /// <summary>How far away a point is; 0 inside.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public float GetDistance(Vector3 point) => Vector3.Distance(point, Vector3.Clamp(point, Low, High));

    /// <summary>Whether a ray runs through it before it has gone a certain way.</summary>
    public bool IsHit(Ray ray, float before)
    {
        // Where the ray crosses the two planes of each axis, in lengths of its direction. A 0 in
        // the direction gives infinities: of opposite signs between the planes, of equal ones
        // outside, which fails below.
        Vector3 first = (Low - ray.Start) / ray.Direction, second = (High - ray.Start) / ray.Direction;
        Vector3 near = Vector3.Min(first, second), far = Vector3.Max(first, second);
        float enters = MathF.Max(near.X, MathF.Max(near.Y, near.Z)), leaves = MathF.Min(far.X, MathF.Min(far.Y, far.Z));
        // The ray must be inside on all axes at once. A start within the box makes enters negative
        // and still counts; a box behind has leaves below 0.
        return enters <= leaves && leaves >= 0 && enters < before;
    }
}
