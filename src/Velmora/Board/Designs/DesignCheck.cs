using Velmora.Board.Colours;
using Velmora.ClientCore.Geometry;

namespace Velmora.Board.Designs;

/// <summary>Finds what would keep a level from being played: for the packer, and once more before a level starts.</summary>
public static class DesignCheck
{
    public static List<string> FindFaults(LevelDesign design) =>
    [
        .. FindWrongNumbers(design),
        .. FindWrongCells("slots", design.slots, design.area),
        .. FindWrongCells("dropSlots", design.dropSlots, design.DropArea),
        .. FindWrongWeights(design),
        .. FindColumnsWithoutSupply(design),
        .. FindWrongGoals(design),
    ];

    private static IEnumerable<string> FindWrongNumbers(LevelDesign design)
    {
        (string Name, int Value, int Least, int Most)[] numbers =
        [
            ("width", design.width, LevelDesign.minSize, LevelDesign.maxSize),
            ("height", design.height, LevelDesign.minSize, LevelDesign.maxSize),
            ("DropHeight", design.DropHeight, 0, LevelDesign.MaxDropHeight),
            ("colorCount", design.colorCount, 1, ItemColorUtils.physiscalColors.Length),
            ("movesCount", design.movesCount, 1, int.MaxValue),
        ];
        foreach (var (name, value, least, most) in numbers)
        {
            if (value < least || value > most)
            {
                yield return $"{name} is {value}, but must be {(most == int.MaxValue ? "at least " + least : $"{least} to {most}")}";
            }
        }
    }

    private static IEnumerable<string> FindWrongCells(string list, List<SlotSettings> slots, area area)
    {
        var known = new HashSet<int2>();
        foreach (var slot in slots)
        {
            if (!area.IsItInclude(slot.position))
            {
                yield return $"{list}: {slot.position} lies outside";
            }
            else if (!known.Add(slot.position))
            {
                yield return $"{list}: {slot.position} is there twice";
            }
        }
    }

    private static IEnumerable<string> FindWrongWeights(LevelDesign design)
    {
        var groups = design.generatorGroups.Select((group, i) => (Name: $"generatorGroups[{i}]", group.keys, group.values))
            .Concat(design.elementGroups.SelectMany((group, i) => group.elements.OfType<EleColorWeightGroup>()
                .Select(element => (Name: $"elementGroups[{i}]", element.keys, element.values))));
        foreach (var (name, keys, values) in groups)
        {
            if (keys.Count != values.Count)
            {
                yield return $"{name} has {keys.Count} keys, but {values.Count} values";
            }
            else if (values.Exists(weight => weight < 0))
            {
                yield return $"{name} has a weight below 0";
            }
            else if (keys.Count >= design.colorCount && !values.Take(design.colorCount).Any(weight => weight > 0))
            {
                yield return $"{name} has no colour with a weight above 0";
            }
        }
    }

    /// <summary>What is cleared comes back through the generator on the top cell, or out of a teleport.</summary>
    private static IEnumerable<string> FindColumnsWithoutSupply(LevelDesign design)
    {
        var exits = design.slots.Select(slot => slot.GetSlotContent("Teleport")?.parameters.TryFind("target")?.Coordinate.x).ToHashSet();
        foreach (var column in design.slots.GroupBy(slot => slot.position.x).Where(column => column.Any(slot => slot.chip != null)))
        {
            var generators = column.Where(slot => slot.HasContent("Generator")).ToList();
            if (generators.Count == 0 && !exits.Contains(column.Key))
            {
                yield return $"column {column.Key} has no generator";
            }
            else if (generators.Count > 1)
            {
                yield return $"column {column.Key} has {generators.Count} generators";
            }
            else if (generators.Count == 1 && generators[0].position.y != column.Max(slot => slot.position.y))
            {
                yield return $"the generator of column {column.Key} isn't on its top cell";
            }

            foreach (int index in generators.Select(slot => slot.GetSlotContent("Generator")!.parameters.TryFind("generatorGroupsIndex")?.Int ?? 0))
            {
                if (index < 0 || index >= design.generatorGroups.Count)
                {
                    yield return $"column {column.Key} draws from generatorGroups[{index}], which isn't there";
                }
            }
        }
    }

    private static IEnumerable<string> FindWrongGoals(LevelDesign design)
    {
        if (design.goals.Count == 0)
        {
            yield return "there is no goal";
        }

        foreach (var goal in design.goals)
        {
            var missing = goal.parameters.Find(parameter => parameter.ItemColor.IsPhysicalColor() && (int)parameter.ItemColor >= design.colorCount);
            if (missing != null)
            {
                yield return $"{goal.prefabName} asks for {missing.ItemColor}, which the level doesn't have";
            }
        }
    }
}
