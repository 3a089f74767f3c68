/*
 * Checks a level that has been read and tells what is wrong with it, one sentence for each
 * finding, without changing the level. FindFaults gathers what makes a level unplayable;
 * FindMistakes starts with those findings and adds the doubtful ones. Each rule is a lazy sequence
 * that is run when it is spread into the resulting list, so an empty list means that no rule found
 * anything. The rules for weights mirror how ColourDraw fits its lists to the number of colours,
 * and have to change along with it.
 */
using Velmora.Board.Colours;
using Velmora.ClientCore.Geometry;

namespace Velmora.Board.Designs;

/// <summary>Finds what is wrong with a level.</summary>
public static class DesignCheck
{
    /// <summary>What keeps it from being played.</summary>
    public static List<string> FindFaults(LevelDesign design) =>
    [
        .. FindNumbersOutside(
            ("width", design.width, 1, int.MaxValue),
            ("height", design.height, 1, int.MaxValue),
            ("colorCount", design.colorCount, 1, ItemColorUtils.physiscalColors.Length),
            ("movesCount", design.movesCount, 1, int.MaxValue)),
        .. FindDoubleCells("slots", design.slots),
        .. FindUnequalLists(design),
        .. FindWrongGenerators(design),
    ];

    /// <summary>The same, and what could be played but can't have been meant.</summary>
    public static List<string> FindMistakes(LevelDesign design) =>
    [
        .. FindFaults(design),
        .. FindNumbersOutside(
            ("width", design.width, LevelDesign.minSize, LevelDesign.maxSize),
            ("height", design.height, LevelDesign.minSize, LevelDesign.maxSize),
            ("DropHeight", design.DropHeight, 0, LevelDesign.MaxDropHeight)),
        .. FindCellsOutside("slots", design.slots, design.area),
        .. FindCellsOutside("dropSlots", design.dropSlots, design.DropArea),
        .. FindDoubleCells("dropSlots", design.dropSlots),
        .. FindWrongWeights(design),
        .. FindColumnsWithoutSupply(design),
        .. FindWrongGoals(design),
        .. design.goals.Count == 0 ? ["there is no goal"] : Array.Empty<string>(),
    ];

    /// <summary>
    /// Both bounds belong to the range. int.MaxValue as the upper one stands for no limit and only
    /// changes the wording: movesCount 0 gives "must be at least 1", while a range from 1 to 6 is
    /// written out as such.
    /// </summary>
    private static IEnumerable<string> FindNumbersOutside(params (string Name, int Value, int Least, int Most)[] numbers)
    {
        foreach (var (name, value, least, most) in numbers)
        {
            if (value < least || value > most)
            {
                yield return $"{name} is {value}, but must be {(most == int.MaxValue ? "at least " + least : $"{least} to {most}")}";
            }
        }
    }

    private static IEnumerable<string> FindCellsOutside(string list, List<SlotSettings> slots, area area) =>
        slots.Where(slot => !area.IsItInclude(slot.position)).Select(slot => $"{list}: {slot.position} lies outside");

    /// <summary>
    /// The first cell at a position passes and each further one is told, so three at one place give
    /// two findings. The set fills while the query runs: going through the result a second time
    /// would report every cell.
    /// </summary>
    private static IEnumerable<string> FindDoubleCells(string list, List<SlotSettings> slots)
    {
        var known = new HashSet<int2>();
        return slots.Where(slot => !known.Add(slot.position)).Select(slot => $"{list}: {slot.position} is there twice");
    }

    /// <summary>Whatever draws by weights.</summary>
    /// <returns>Each with the weight of what it can yield besides the colours.</returns>
    private static IEnumerable<(string Name, List<ItemColor> Keys, List<int> Values, int OtherWeight)> GetGroups(LevelDesign design) =>
        design.generatorGroups.Select((group, i) => ($"generatorGroups[{i}]", group.keys, group.values, group.ExtGroup?.ExtWeight ?? 0))
            .Concat(design.elementGroups.SelectMany((group, i) => group.elements.OfType<EleColorWeightGroup>()
                .Select(element => ($"elementGroups[{i}]", element.keys, element.values, 0))));

    /// <summary>
    /// Keys and values belong together by their index, so a surplus entry on either side has no
    /// partner.
    /// </summary>
    private static IEnumerable<string> FindUnequalLists(LevelDesign design) =>
        GetGroups(design).Where(group => group.Keys.Count != group.Values.Count)
            .Select(group => $"{group.Name} has {group.Keys.Count} keys, but {group.Values.Count} values");

    private static IEnumerable<string> FindWrongWeights(LevelDesign design)
    {
        foreach (var (name, keys, values, otherWeight) in GetGroups(design))
        {
            // One finding for a group is enough: a weight below 0 hides the question whether any
            // colour can be drawn.
            if (values.Exists(weight => weight < 0))
            {
                // Zero is allowed here, since a colour may be left out of the draw as long as
                // something else can come.
                yield return $"{name} has a weight below 0";
            }
            else if (otherWeight <= 0 && keys.Count == values.Count && keys.Count >= design.colorCount
                && !values.Take(design.colorCount).Any(weight => weight > 0))
            {
                // Reached only when nothing but colours can come and the lists match. Fewer keys
                // than colours are no problem, because ColourDraw.Fit adds the missing ones with
                // weight 10. Surplus keys are cut off there, so their weights don't count: with 4
                // colours, the values 0, 0, 0, 0, 10 are reported.
                yield return $"{name} has no colour with a weight above 0";
            }
        }
    }

    /// <summary>A column has one at most, which knows what it makes.</summary>
    private static IEnumerable<string> FindWrongGenerators(LevelDesign design)
    {
        foreach (var column in design.slots.Where(IsGenerator).GroupBy(slot => slot.position.x))
        {
            if (column.Count() > 1)
            {
                yield return $"column {column.Key} has {column.Count()} generators";
            }

            // A generator that names no group draws from group 0, so a level without any groups is
            // reported for it too. The lookup relies on the filter by IsGenerator above. All
            // generators of a column are checked, even when there are too many.
            foreach (int index in column.Select(slot => slot.GetSlotContent("Generator")!.parameters.TryFind("generatorGroupsIndex")?.Int ?? 0))
            {
                if (index < 0 || index >= design.generatorGroups.Count)
                {
                    yield return $"column {column.Key} draws from generatorGroups[{index}], which isn't there";
                }
            }
        }
    }

    /// <summary>What is cleared comes back through the generator on the top cell, or out of a teleport.</summary>
    private static IEnumerable<string> FindColumnsWithoutSupply(LevelDesign design)
    {
        // The columns in which teleports come out. Cells without a teleport put a null into the
        // set, which matches no column.
        var exits = design.slots.Select(slot => slot.GetSlotContent("Teleport")?.parameters.TryFind("target")?.Coordinate.x).ToHashSet();
        // Columns where no cell starts with a chip are passed over.
        foreach (var column in design.slots.GroupBy(slot => slot.position.x).Where(column => column.Any(slot => slot.chip != null)))
        {
            var generator = column.FirstOrDefault(IsGenerator);
            // An exit excuses only a missing generator. One that is there must still stand on the
            // top cell.
            if (generator == null && !exits.Contains(column.Key))
            {
                yield return $"column {column.Key} has no generator";
            }
            else if (generator != null && generator.position.y != column.Max(slot => slot.position.y))
            {
                // The top cell is the one with the greatest y: a generator at y 6 in a column that
                // reaches up to y 7 is reported.
                yield return $"the generator of column {column.Key} isn't on its top cell";
            }
        }
    }

    /// <summary>
    /// Must ask for the same content name as FindWrongGenerators looks up, which uses the result
    /// without testing for null.
    /// </summary>
    private static bool IsGenerator(SlotSettings slot) => slot.HasContent("Generator");

    private static IEnumerable<string> FindWrongGoals(LevelDesign design)
    {
        foreach (var goal in design.goals)
        {
            // A level has the colours whose numbers lie below colorCount: with 4 of them, 0 to 3
            // are there and 4 is missing. Values that are no physical colour are left out before
            // their number is compared. Find stops at the first match, so a goal is reported once
            // at most.
            var missing = goal.parameters.Find(parameter => parameter.ItemColor.IsPhysicalColor() && (int)parameter.ItemColor >= design.colorCount);
            if (missing != null)
            {
                yield return $"{goal.prefabName} asks for {missing.ItemColor}, which the level doesn't have";
            }
        }
    }
}
