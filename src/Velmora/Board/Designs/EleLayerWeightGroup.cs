using Ostrel.Hosting;

namespace Velmora.Board.Designs;

/// <summary>An element that is open or closed at random.</summary>
public sealed class EleLayerWeightGroup : IGeneratorGroup
{
    public EleLayerWeightGroup(int id) => elementId = id;

    public int OpenWeight { get; set; }

    public int CloseWeight { get; set; }

    /// <summary>Draws 1 for open, 0 for closed; -1 when neither has a weight.</summary>
    public int GetLayerWeight()
    {
        int sum = OpenWeight + CloseWeight;
        return sum == 0 ? -1 : Dice.Value * sum < OpenWeight ? 1 : 0;
    }

    public override string ToString() => DesignText.Write(
    [
        ("thisType", nameof(EleLayerWeightGroup)), ("elementId", elementId), ("ExtWeight", ExtWeight), ("OpenWeight", OpenWeight),
        ("CloseWeight", CloseWeight),
    ]);
}
