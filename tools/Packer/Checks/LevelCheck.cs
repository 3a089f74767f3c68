/*
 * Checks the level files of a content folder and reports each fault in the form of a compiler
 * error. Check skips other folders; FindFaults parses the file and joins the findings of
 * DesignCheck with those of FindMissing, which asks ReferenceCheck for the templates.
 */
using System.Text;
using Packer.Tree;
using Velmora.Board.Contents;
using Velmora.Board.Designs;

namespace Packer.Checks;

/// <summary>Reads every level as the game will, and looks for what would keep it from being played.</summary>
internal sealed class LevelCheck(ReferenceCheck references)
{
    private const string Folder = "Match3Submodule/Export/levels/Release";

    /// <returns>What is wrong. A level stands on one line.</returns>
    public IEnumerable<string> Check(ContentFolder folder, ContentFile file) =>
        folder.Path.Equals(Folder, StringComparison.OrdinalIgnoreCase)
            ? FindFaults(file).Select(fault => $"{file.Path}(1): error: {fault}")
            : [];

    private IEnumerable<string> FindFaults(ContentFile file)
    {
        try
        {
            var design = LevelDesign.Parse(Encoding.UTF8.GetString(file.Bytes));
            // The spreads run both checks right here, so a FormatException from them still reaches
            // the catch. The file must be named as the design names itself, or only the ID is
            // reported.
            return file.Name == design.ToString() ? [.. DesignCheck.FindMistakes(design), .. FindMissing(design)] : [$"The ID is {design.ID}, which belongs to another file."];
        }
        catch (FormatException fault)
        {
            return [fault.Message];
        }
    }

    /// <summary>
    /// A path that many pieces share is reported once.
    /// </summary>
    private IEnumerable<string> FindMissing(LevelDesign design) =>
        design.slots.Concat(design.dropSlots).SelectMany(static slot => slot.content).Select(static piece => Content.GetAssetPath(piece.name, ContentType.Feature))
            .Concat(design.goals.Select(static goal => Content.GetAssetPath(goal.prefabName, ContentType.Goal)))
            .Distinct().Where(path => !references.Has(path)).Select(static path => $"There is no template '{path}'.");
}
