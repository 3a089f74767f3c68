using System.Numerics;

namespace Ostrel.Models;

/// <summary>The sun of all models. It enters by the open sides, so both walls are lit, one more than the other.</summary>
public static class Sunlight
{
    /// <summary>Towards the sun.</summary>
    public static Vector3 Direction { get; } = Vector3.Normalize(new Vector3(.42f, 1, .78f));
}
