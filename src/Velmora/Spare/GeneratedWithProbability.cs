using Ostrel.Hosting;
using Velmora.Board.Designs;
using Velmora.ClientCore.Geometry;

namespace Velmora.Spare;

/// <summary>In each cell with a probability of its own.</summary>
public sealed class GeneratedWithProbability : GeneratedChipController
{
    /// <summary>The name of a generator's parameter; the element's name belongs into it.</summary>
    public const string keyFormat = "probability_{0}";

    private readonly Dictionary<int2, float> mask = [];

    public void SetProbabilityMask(int2 position, float probability) => mask[position] = Math.Clamp(probability, 0, 1);

    public float GetMask(int2 position) => mask.GetValueOrDefault(position);

    public override bool CanItBeGenerated(int2 position) => Dice.Value < GetMask(position);
}
