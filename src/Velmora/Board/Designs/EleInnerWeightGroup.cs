/*
 * Adds a constructor and a record to its base, whose GenerateSingle returns the bare elementId,
 * without a colour.
 */
namespace Velmora.Board.Designs;

/// <summary>An element without a colour.</summary>
public sealed class EleInnerWeightGroup : IGeneratorGroup
{
    public EleInnerWeightGroup(int eleId) => elementId = eleId;

    public override string ToString() =>
        DesignText.Write([("thisType", nameof(EleInnerWeightGroup)), ("ExtWeight", ExtWeight), ("elementId", elementId)]);
}
