using System.Text;
using Packer.Tree;
using Velmora.Board.Designs;

namespace Packer.Checks;

/// <summary>Reads every level as the game will, and looks for what would keep it from being played.</summary>
internal static class LevelCheck
{
    private const string Folder = "Match3Submodule/Export/levels/Release";

    /// <returns>What is wrong. A level stands on one line.</returns>
    public static IEnumerable<string> Check(ContentFolder folder, ContentFile file) =>
        folder.Path.Equals(Folder, StringComparison.OrdinalIgnoreCase)
            ? FindFaults(file).Select(fault => $"{file.Path}(1): error: {fault}")
            : [];

    private static List<string> FindFaults(ContentFile file)
    {
        try
        {
            var design = LevelDesign.Parse(Encoding.UTF8.GetString(file.Bytes));
            return file.Name == design.ToString() ? DesignCheck.FindMistakes(design) : [$"The ID is {design.ID}, which belongs to another file."];
        }
        catch (FormatException fault)
        {
            return [fault.Message];
        }
    }
}
