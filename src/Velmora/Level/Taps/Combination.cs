using Ostrel.Drawing;
using Ostrel.Templates;
using Velmora.Board.Contents;

namespace Velmora.Level.Taps;

/// <summary>What a large group becomes.</summary>
public sealed class Combination : IAuthoredRecord
{
    /// <summary>The template of the special piece.</summary>
    public string bombPrefabName = "";

    /// <summary>Shown on the pieces of a group that is large enough.</summary>
    public Sprite? helper;

    public int minCount = 4;

    public bool IsSuitable(IReadOnlyCollection<ISlotContent> content) => content.Count >= minCount;
}
