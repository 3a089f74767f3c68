using System.Numerics;

namespace Ostrel.Models.Shapes;

/// <summary>Cloth that hangs down from the origin, its folds deeper towards the hem.</summary>
/// <param name="width">At the rail.</param>
/// <param name="height">How long it hangs.</param>
/// <param name="folds">How many.</param>
/// <param name="depth">Of a fold.</param>
/// <param name="gather">The share of its width that is left where a curtain is tied; 1 when it hangs free.</param>
internal sealed class Drape(float width, float height, int folds, float depth, float gather) : IShape
{
    private const float Thickness = .006f;

    public void AddTo(Geometry geometry)
    {
        int columns = folds * 8, rows = Math.Clamp((int)(height * 12), 3, 10);
        geometry.AddGrid(columns, rows, (i, j) => GetCorner(i / (float)columns, j / (float)rows, isBack: false), isTurned: true);
        geometry.AddGrid(columns, rows, (i, j) => GetCorner(i / (float)columns, j / (float)rows, isBack: true));
    }

    private Corner GetCorner(float across, float down, bool isBack)
    {
        const float step = .004f;
        var normal = Vector3.Normalize(Vector3.Cross(
            GetPoint(across + step, down) - GetPoint(across - step, down),
            GetPoint(across, down - step) - GetPoint(across, down + step)));
        var (point, surface) = (GetPoint(across, down), new Vector2(across * width, down * height));
        return isBack ? new Corner(point - normal * Thickness, -normal, surface) : new Corner(point, normal, surface);
    }

    private Vector3 GetPoint(float across, float down)
    {
        float tied = 1 - (1 - gather) * MathF.Exp(-MathF.Pow((down - .62f) / .2f, 2));
        float foldDepth = depth * (.55f + .45f * down) * (.6f + .4f * tied);
        float wave = MathF.Sin(across * folds * MathF.Tau) + .25f * MathF.Sin(across * folds * 2.3f + down * 2);
        return new Vector3((across - .5f) * width * tied, -down * height, wave * foldDepth);
    }
}
