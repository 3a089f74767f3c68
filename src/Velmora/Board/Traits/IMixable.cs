using Ostrel.Routines;
using Velmora.Board.Cells;
using Velmora.Board.Contents;

namespace Velmora.Board.Traits;

/// <summary>A special piece that can lead a combination.</summary>
public interface IMixable
{
    /// <summary>The higher one leads.</summary>
    int GetMixingLogicPriority();

    /// <param name="secondChip">The partner.</param>
    /// <param name="clickChip">The tapped one.</param>
    /// <param name="combineSlots">Where all of them stood.</param>
    IEnumerator<Wait> Mixing(IChip? secondChip, IChip? clickChip, List<Slot>? combineSlots);
}
