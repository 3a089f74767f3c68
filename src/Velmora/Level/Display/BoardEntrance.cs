using Velmora.Board.Cells;
using Velmora.Board.Play;
using Velmora.Level.Session;

namespace Velmora.Level.Display;

/// <summary>The pieces of a new level fall in, the columns in the middle first. What lies below a blocker is there already.</summary>
internal static class BoardEntrance
{
    /// <summary>In cells: how much further above its column's top a piece begins, for each column from the middle and each row from the ground.</summary>
    private const float LaterAColumn = .9f;
    private const float LaterARow = .35f;

    public static void Begin()
    {
        var area = SessionInfo.current.activeArea;
        float middle = area.position.x + (area.size.x - 1) / 2f;
        foreach (var column in Slot.allActive.Values.GroupBy(static cell => cell.x))
        {
            var cells = column.OrderByDescending(static cell => cell.y).ToList();
            var opening = FieldAssistant.GetOpening(cells[0]);
            foreach (var cell in cells.TakeWhile(static cell => cell.block is null).Where(static cell => cell.Colonizer is null))
            {
                float height = cells[0].y + 1 - area.position.y + MathF.Abs(cell.x - middle) * LaterAColumn + (cell.y - area.position.y) * LaterARow;
                cell.chip?.FallIn(height * Project.main.slot_offset, opening);
            }
        }
    }

    public static bool IsOver()
    {
        foreach (var cell in Slot.allActive.Values)
        {
            if (cell.chip is { falling: true })
            {
                return false;
            }
        }

        return true;
    }
}
