using Velmora.Board.Traits;
using Velmora.ClientCore.Geometry;

namespace Velmora.Board.Designs;

/// <summary>Only in cells that allow it, and while the piece itself wants to.</summary>
public sealed class GeneratedWithCondition(IGeneratedWithCondition chip) : GeneratedChipController
{
    /// <summary>The name of a generator's parameter; the element's name belongs into it.</summary>
    public const string keyFormat = "condition_{0}";

    private readonly Dictionary<int2, bool> mask = [];

    public void SetConditionMask(int2 position, bool enable) => mask[position] = enable;

    public bool GetMask(int2 position) => mask.GetValueOrDefault(position);

    public override bool CanItBeGenerated(int2 position) => GetMask(position) && chip.GenerationCondition();
}
