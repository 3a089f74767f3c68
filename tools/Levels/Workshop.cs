using Velmora.ClientCore.Config;

namespace Levels;

/// <summary>Writes levels and their table into the content.</summary>
internal sealed class Workshop(string content)
{
    private readonly string _tables = Path.Combine(content, "ResCommon/Export/configs");
    private readonly string _templates = Path.Combine(content, "Match3Submodule/Export/Match/LevelPrefabs/Feature");
    private readonly string _levels = Directory.CreateDirectory(Path.Combine(content, "Match3Submodule/Export/levels/Release")).FullName;
    private readonly DesignMaker _maker = new(TableManager.DeSerialize<TableMatchElement>(
        File.ReadAllText(Path.Combine(content, "ResCommon/Export/configs/matchelement.json"))));

    /// <summary>A sketch becomes a level as soon as there is a template for each of its pieces.</summary>
    public bool CanMake(Sketch sketch) => sketch.Pieces.All(piece => piece.Sign is Sign.Exit or Sign.Covered
        || File.Exists(Path.Combine(_templates, Sign.All[piece.Sign].Piece + ".xml")));

    public void Make(Sketch sketch)
    {
        var design = _maker.Make(sketch);
        File.WriteAllText(Path.Combine(_levels, design + ".json"), design.combineJsonData());
    }

    /// <summary>As long as sketches are left out, the others take their places in turn.</summary>
    public void WriteTable(List<Sketch> sketches, List<Sketch> made) => File.WriteAllText(
        Path.Combine(_tables, "levelinfo.json"),
        $"[\n{string.Join(",\n", sketches.Select((sketch, i) => $$"""{"id": {{i + 1}}, "fileId": {{made[i % made.Count].Number}}, "difficulty": {{sketch.Difficulty}}}"""))}\n]\n");
}
