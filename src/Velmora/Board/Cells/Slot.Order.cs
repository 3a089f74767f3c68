using Ostrel.Hosting;

namespace Velmora.Board.Cells;

/// <content>The order in which effects go through cells.</content>
public sealed partial class Slot
{
    /// <summary>Sorts cells from the top row down, each row from the left.</summary>
    public static List<Slot> OrderSlot(List<Slot> slots)
    {
        slots.Sort(static (a, b) => a.y != b.y ? b.y.CompareTo(a.y) : a.x.CompareTo(b.x));
        return slots;
    }

    /// <summary>Mixes cells; the last one stays where it is.</summary>
    public static List<Slot> DisruptTheOrder(List<Slot> slots)
    {
        for (int i = 0; i < slots.Count - 1; i++)
        {
            int other = Dice.Range(0, slots.Count - 1);
            (slots[i], slots[other]) = (slots[other], slots[i]);
        }

        return slots;
    }
}
