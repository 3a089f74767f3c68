using Levels;
using Velmora.Board.Designs;
using Velmora.ClientCore.Config;

namespace Velmora.Tests.Board;

/// <summary>Boards in the signs of the levels (tools/Levels/levels.txt), where "." is a tile that matches none beside it.</summary>
internal static class Sketches
{
    private const string Quilt = "gby";

    /// <param name="board">The rows from the top, divided by "|".</param>
    /// <param name="goals">As the levels say it; by default one that is never met.</param>
    public static LevelDesign Make(string board, string goals = "red 999")
    {
        string[][] rows = [.. board.Split('|').Select(static row => row.Split(' ', StringSplitOptions.RemoveEmptyEntries))];
        string drawn = string.Join("\n  ", rows.Select((row, y) => string.Join(' ', row.Select((cell, x) => Fill(cell, x + 2 * y)))));
        var sketch = Sketch.ReadAll($"\n== 1 test\nmoves 20  colours 6  difficulty 1\ngoals {goals}\n  {drawn}", "test");
        return new DesignMaker(TableManager.Instance.GetTable<TableMatchElement>()).Make(sketch[0]);
    }

    private static string Fill(string cell, int place) => cell[0] == '.' ? Quilt[place % Quilt.Length] + cell[1..] : cell;
}
