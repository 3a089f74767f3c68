using Velmora.Board.Cells;
using Velmora.Board.Designs;

namespace Velmora.Board.Traits;

/// <summary>Wants to know when it stands in its cell.</summary>
public interface INeedToBeSetup
{
    /// <summary>The level has placed it.</summary>
    void OnSetupByContentInfo(Slot slot, SlotContent info)
    {
    }

    /// <summary>It has come during play.</summary>
    void OnSetup(Slot slot)
    {
    }
}
