using System.Numerics;

namespace Ostrel.Models.Shapes;

/// <summary>A leaf that grows from the origin along +z and hangs down.</summary>
/// <param name="length">From its stem to its tip.</param>
/// <param name="width">At its widest.</param>
/// <param name="bend">How far it bends down, in radians.</param>
/// <param name="fold">How far its halves stand up.</param>
internal sealed class Leaf(float length, float width, float bend, float fold) : IShape
{
    private const float Thickness = .004f;

    public void AddTo(Geometry geometry)
    {
        var (rows, columns) = length < .25f ? (5, 2) : (8, 4);
        geometry.AddGrid(columns, rows, (i, j) => GetCorner(j / (float)rows, i * 2f / columns - 1, isBack: false), isTurned: true);
        geometry.AddGrid(columns, rows, (i, j) => GetCorner(j / (float)rows, i * 2f / columns - 1, isBack: true));
    }

    private Corner GetCorner(float along, float across, bool isBack)
    {
        const float step = .02f;
        var normal = Vector3.Cross(
            GetPoint(MathF.Min(1, along + step), across) - GetPoint(MathF.Max(0, along - step), across),
            GetPoint(along, across + step) - GetPoint(along, across - step));
        normal = normal.LengthSquared() > 1e-14f ? Vector3.Normalize(normal) : Vector3.UnitY;
        normal = normal.Y < 0 && bend < 1.2f ? -normal : normal;
        var (point, surface) = (GetPoint(along, across), new Vector2(across, along));
        return isBack ? new Corner(point - normal * Thickness, -normal, surface) : new Corner(point, normal, surface);
    }

    private Vector3 GetPoint(float along, float across)
    {
        float halfWidth = width / 2 * MathF.Pow(MathF.Max(0, MathF.Sin(MathF.PI * MathF.Min(1, along * .96f + .04f))), .75f);
        float angle = bend * along;
        var spine = bend < .01f
            ? new Vector3(0, 0, length * along)
            : new Vector3(0, MathF.Cos(angle) - 1, MathF.Sin(angle)) / bend * length;
        return spine + new Vector3(across * halfWidth, MathF.Abs(across) * halfWidth * fold, 0);
    }
}
