/*
 * Turns the text of a level file into a LevelDesign and back. Parse opens the JSON document and
 * hands its root to Read, which lets each nested type parse its own records. In the other
 * direction combineJsonData puts the nested records behind PlainValues, while ToJson writes
 * PlainValues alone. Names are matched as text, so reader and writer have to change together.
 */
using System.Text.Json;

namespace Velmora.Board.Designs;

/// <content>The level's file.</content>
public sealed partial class LevelDesign
{
    /// <summary>Reads a level file. What can't be read is a <see cref="FormatException"/> that tells where it stands.</summary>
    public static LevelDesign Parse(string text)
    {
        try
        {
            // The document is disposed on return and its elements can't be used after that, so
            // Read has to take out what it needs before then.
            using var document = JsonDocument.Parse(text);
            return Read(new DesignNode(document.RootElement));
        }
        catch (JsonException fault)
        {
            // The message of a JsonException holds the line and position of the fault; it is
            // passed on, with the exception itself as the inner one.
            throw new FormatException(fault.Message, fault);
        }
    }

    private static LevelDesign Read(DesignNode node) => new()
    {
        ID = node.GetInt("ID"),
        colorCount = node.GetInt("colorCount"),
        firstStarScore = node.GetInt("firstStarScore"),
        secondStarScore = node.GetInt("secondStarScore"),
        thirdStarScore = node.GetInt("thirdStarScore"),
        rocketHorizontalProbability = node.GetFloat("rocketHorizontalProbability"),
        movesCount = node.GetInt("movesCount"),
        width = node.GetInt("width"),
        height = node.GetInt("height"),
        DropHeight = node.GetInt("DropHeight"),
        path = node.GetText("path"),
        elementGroups = node.GetAll("elementGroups", ElementGroup.Parse),
        generatorGroups = node.GetAll("generatorGroups", GeneratorGroup.Parse),
        generatorExtension = GeneratorExtension.Parse(node.TryGet("generatorExtension")),
        goals = node.GetAll("goals", LevelGoalInfo.Parse),
        dropSlots = node.GetAll("dropSlots", SlotSettings.Parse),
        slots = node.GetAll("slots", SlotSettings.Parse),
    };

    /// <summary>The plain values of the level.</summary>
    public string ToJson() => DesignText.Write(PlainValues);

    /// <summary>The whole level file.</summary>
    public string combineJsonData() => DesignText.Write(
        PlainValues,
        ("elementGroups", DesignText.WriteAll(elementGroups)),
        ("generatorGroups", DesignText.WriteAll(generatorGroups)),
        ("generatorExtension", generatorExtension.ToString()),
        ("parameters", DesignText.WriteAll(parameters)),
        ("goals", DesignText.WriteAll(goals)),
        ("dropSlots", DesignText.WriteAll(dropSlots)),
        ("slots", DesignText.WriteAll(slots)));

    /// <summary>
    /// Built anew at each call, so it holds the values of that moment. A new plain value needs an
    /// entry here and a line in Read under the same name, or it is lost between saving and loading.
    /// </summary>
    private (string, object?)[] PlainValues =>
    [
        ("ID", ID), ("colorCount", colorCount), ("firstStarScore", firstStarScore), ("secondStarScore", secondStarScore),
        ("thirdStarScore", thirdStarScore), ("rocketHorizontalProbability", rocketHorizontalProbability), ("movesCount", movesCount),
        ("width", width), ("height", height), ("DropHeight", DropHeight), ("path", path),
    ];
}
