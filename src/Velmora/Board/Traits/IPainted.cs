using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Play;

namespace Velmora.Board.Traits;

/// <summary>Has the colour that it is given; if none is, any of the level's.</summary>
public interface IPainted : IColored, INeedToBeSetup
{
    void INeedToBeSetup.OnSetupByContentInfo(Slot slot, SlotContent info) => Paint(info["color"].ItemColor);

    void INeedToBeSetup.OnSetup(Slot slot) => Paint(color);

    private void Paint(ItemColor wanted) => ISlotContent.Repaint((ISlotContent)this, BoardState.current.GetColor(wanted));
}
