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

    /// <summary>What it makes of the colour that it is given.</summary>
    protected ItemColor Choose(ItemColor wanted) => BoardState.current.GetColor(wanted);

    private void Paint(ItemColor wanted) => ISlotContent.Repaint((ISlotContent)this, Choose(wanted));
}
