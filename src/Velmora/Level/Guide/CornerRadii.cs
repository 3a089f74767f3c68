namespace Velmora.Level.Guide;

/// <summary>How round the upper and the lower corners of a lit figure are.</summary>
public readonly record struct CornerRadii(float Upper, float Lower)
{
    /// <param name="corner">0 is left or below, 1 right or above.</param>
    public float this[(int Right, int Up) corner] => corner.Up == 0 ? Lower : Upper;

    public CornerRadii Select(Func<float, float> change) => new(change(Upper), change(Lower));
}
