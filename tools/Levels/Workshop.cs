/*
 * Writes one JSON file per sketch, deletes the level files that no sketch stands for any more, and
 * renews the two tables. Make checks the numbering, then builds all designs in memory, and only
 * then touches the files; a mistake throws before that. The constructor already creates the level
 * folder and reads the element table.
 */
using System.Text.RegularExpressions;
using Velmora.ClientCore.Config;

namespace Levels;

/// <summary>Writes levels into the content, with the tables that list and count them.</summary>
internal sealed partial class Workshop(string content)
{
    private readonly string _tables = Path.Combine(content, "ResCommon/Export/configs");
    private readonly string _levels = Directory.CreateDirectory(Path.Combine(content, "Match3Submodule/Export/levels/Release")).FullName;
    private readonly DesignMaker _maker = new(TableManager.DeSerialize<TableMatchElement>(
        File.ReadAllText(Path.Combine(content, "ResCommon/Export/configs/matchelement.json"))));

    /// <summary>Nothing is written unless all are right. Files of levels that are no more go.</summary>
    public void Make(List<Sketch> sketches)
    {
        // Numbers must run from 1 without gaps, since WriteTables stores the mere count of
        // sketches as the highest level.
        for (int i = 0; i < sketches.Count; i++)
        {
            if (sketches[i].Number != i + 1)
            {
                throw sketches[i].Mistake($"number {i + 1} is due here");
            }
        }

        // ToDictionary runs DesignMaker for all sketches here; left lazy, a mistake could surface
        // after files were deleted.
        var files = sketches.Select(_maker.Make).ToDictionary(design => Path.Combine(_levels, design + ".json"), static design => design.combineJsonData());
        foreach (string old in Directory.GetFiles(_levels, "*.json").Except(files.Keys))
        {
            File.Delete(old);
        }

        foreach (var (file, design) in files)
        {
            File.WriteAllText(file, design);
        }

        WriteTables(sketches);
    }

    private void WriteTables(List<Sketch> sketches)
    {
        File.WriteAllText(
            Path.Combine(_tables, "levelinfo.json"),
            $"[\n{string.Join(",\n", sketches.Select(static sketch => $$"""{"id": {{sketch.Number}}, "fileId": {{sketch.Number}}, "difficulty": {{sketch.Difficulty}}}"""))}\n]\n");
        string game = Path.Combine(_tables, "game.json");
        // Only the digits behind "levelMax" are replaced; the rest of the text stays as it was.
        File.WriteAllText(game, LastLevel().Replace(File.ReadAllText(game), $"{sketches.Count}"));
    }

    [GeneratedRegex("""(?<="levelMax": )\d+""")]
    private static partial Regex LastLevel();
}
