using Levels;
using Velmora.Board.Designs;
using Velmora.ClientCore.Config;

namespace Velmora.Benchmarks;

/// <summary>Boards to measure, in the signs of the levels.</summary>
internal static class Boards
{
    /// <summary>Nine rows of nine tiles, no two of which match, round what stands in the middle.</summary>
    public static LevelDesign Make(string middle)
    {
        const string colours = "rgbypo";
        string[] pieces = middle.Split(' ');
        var rows = Enumerable.Range(0, 9).Select(y => string.Join(' ', Enumerable.Range(0, 9).Select(x =>
            y == 4 && x >= 4 && x < 4 + pieces.Length ? pieces[x - 4] : $"{colours[(x + 2 * y) % colours.Length]}")));
        return Read(string.Join('\n', rows), "red 999");
    }

    /// <param name="rows">From the top.</param>
    /// <param name="goals">As the levels say it.</param>
    public static LevelDesign Read(string rows, string goals)
    {
        var sketch = Sketch.ReadAll($"\n== 1 board\nmoves 99  colours 6  difficulty 1\ngoals {goals}\n  {rows.ReplaceLineEndings("\n  ")}", "board");
        return new DesignMaker(TableManager.Instance.GetTable<TableMatchElement>()).Make(sketch[0]);
    }
}
