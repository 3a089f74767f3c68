using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Play;

namespace Velmora.Board.Traits;

/// <summary>Has the colour that it is given; if none is, any of the level's.</summary>
public interface IPainted : IColored, INeedToBeSetup
{
    /// <summary>What the level leaves open has been drawn already, perhaps by a placeholder that allows only some colours.</summary>
    void INeedToBeSetup.OnSetupByContentInfo(Slot slot, SlotContent info) => Paint(info["color"].ItemColor is var told && told.IsPhysicalColor() ? told : color);

    void INeedToBeSetup.OnSetup(Slot slot) => Paint(color);

    private void Paint(ItemColor wanted) => ISlotContent.Repaint((ISlotContent)this, BoardState.current.GetColor(wanted));
}
