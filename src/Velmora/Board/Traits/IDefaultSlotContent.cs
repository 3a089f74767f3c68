using Velmora.Board.Designs;

namespace Velmora.Board.Traits;

/// <summary>A plain piece: others may take its place, and it may fill a new cell.</summary>
public interface IDefaultSlotContent
{
    bool CanBeSetInNewSlot(LevelDesign design, SlotSettings slot);
}
