using Velmora.Board.Cells;
using Velmora.Board.Designs;

namespace Velmora.Board.Traits;

/// <summary>Wants to know what the placeholder that drew it says.</summary>
public interface ISetRandomElementData
{
    void OnSetupRandomElementInfo(Slot slot, SlotContent? info);
}
