using Velmora.ClientCore.Config;

namespace Levels;

/// <summary>Writes levels and their table into the content.</summary>
internal sealed class Workshop(string content)
{
    private readonly string _tables = Path.Combine(content, "ResCommon/Export/configs");
    private readonly string _levels = Directory.CreateDirectory(Path.Combine(content, "Match3Submodule/Export/levels/Release")).FullName;
    private readonly DesignMaker _maker = new(TableManager.DeSerialize<TableMatchElement>(
        File.ReadAllText(Path.Combine(content, "ResCommon/Export/configs/matchelement.json"))));

    public void Make(Sketch sketch)
    {
        var design = _maker.Make(sketch);
        File.WriteAllText(Path.Combine(_levels, design + ".json"), design.combineJsonData());
    }

    public void WriteTable(List<Sketch> sketches) => File.WriteAllText(
        Path.Combine(_tables, "levelinfo.json"),
        $"[\n{string.Join(",\n", sketches.Select(static sketch => $$"""{"id": {{sketch.Number}}, "fileId": {{sketch.Number}}, "difficulty": {{sketch.Difficulty}}}"""))}\n]\n");
}
