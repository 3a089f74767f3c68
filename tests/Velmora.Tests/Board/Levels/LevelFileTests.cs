/*
 * Checks how a level's JSON is written, read and judged, and how its drops are lined up. One test
 * writes a rich level, reads it back and writes it again; two others spoil one place in a small
 * valid level and expect just that complaint, either as an error in the game's host or as a
 * mistake found by DesignCheck. The test of the drops builds its level in memory and needs no
 * JSON.
 */
using System.Globalization;
using System.Text.RegularExpressions;
using Ostrel.Windowless;
using Velmora.Board.Colours;
using Velmora.Board.Designs;
using Velmora.Level.Loading;

namespace Velmora.Tests.Board.Levels;

public sealed class LevelFileTests : IDisposable
{
    /// <summary>A level of the least that can be played, with one cell in it.</summary>
    private const string Small = """
        {"ID":1,"colorCount":2,"movesCount":30,"width":4,"height":4,
        "generatorGroups":[{"id":0,"number":0,"keys":"[0,1]","values":"[10,10]","ExtGroupType":""}],
        "goals":[{"prefabName":"ColorCollectionGoal","goalId":0,"parameters":[{"name":"count_0","ItemColor":"Red","Coordinate":"(0, 0)"}]}],
        "slots":[{"position":"(0, 3)","content":[
        {"name":"Generator","elementId":1,"type":"Modifier"},
        {"name":"SimpleChip","elementId":21,"type":"Chip","parameters":[{"name":"color","ItemColor":"Green","Coordinate":"(0, 0)"}]}]}]}
        """;

    private readonly WindowlessGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void AWrittenLevelReadsBackAsItWas()
    {
        var culture = CultureInfo.CurrentCulture;
        // German writes .25 as 0,25, so a number formatted by the current culture would spoil the
        // JSON or come back changed.
        CultureInfo.CurrentCulture = new CultureInfo("de-DE");
        try
        {
            var level = CreateRichLevel();
            string text = level.combineJsonData();
            var read = LevelsManager.EditorLevelDesignParse(text);

            // Comparing the two texts covers whatever is written, but not a value that is lost on
            // the way into the first one, so the lines below look at single values.
            Assert.Equal(text, read.combineJsonData());
            Assert.Equal("say \"hello\" \\ to {them}", read.goals[0]["say"].Text);
            Assert.Equal(.25f, read.rocketHorizontalProbability);
            // The group is found by its id 5 although it is the first of the list, and the cast
            // fails if the third element doesn't come back as the kind it was.
            Assert.Equal((7, 3), (read.GetGeneratorGroup(5)!.ExtGroup!.ExtWeight, ((EleLayerWeightGroup)read.elementGroups[0].elements[2]).CloseWeight));
            Assert.Equal([4, 2], read.slots[0].chip!["cube"].discolorExtension.randomList);
            // The space before these colons is part of the format pinned here. CreateRichLevel
            // sets neither the 4 colours nor the score of 100, so these defaults of a new level
            // are pinned as well.
            Assert.StartsWith("""{"ID" :12,"colorCount" :4,"firstStarScore" :100,""", text);
            Assert.Contains("""
                "slots":[{"position" :"(2, 3)","content":[{"name" :"SimpleChip","elementId" :21,"type" :"Chip","modifier" :"","layer" :1,"parameters":[{"name" :"cube","Float" :0,"ItemColor" :"Unknown","Coordinate" :"(0, 0)","Text" :"","Direction" :2,"discolorExtension":{
                """, text);
        }
        finally
        {
            CultureInfo.CurrentCulture = culture;
        }
    }

    [Theory]
    [InlineData("\"width\":4", "\"width\":0", "width is 0, but must be at least 1")]
    [InlineData("\"colorCount\":2", "\"colorCount\":7", "colorCount is 7, but must be 1 to 6")]
    [InlineData("10,10", "10", "generatorGroups[0] has 2 keys, but 1 values")]
    [InlineData(@"\(0, 3\)", "top left", "slots[0]: \"position\" should be a cell such as (2, 3), not 'top left'.")]
    [InlineData("\"type\":\"Chip\",", "", "slots[0]: content[1]: there is no \"type\".")]
    [InlineData("\"Green\"", "\"Grass\"", "slots[0]: content[1]: parameters[0]: \"ItemColor\" can't be 'Grass', only Red, Green, Blue,")]
    [InlineData("30", "thirty", "LineNumber: 0")]
    public void WhatIsWrongWithALevelIsNamed(string part, string other, string fault)
    {
        // The part is a regular expression, hence the escaped brackets of a cell, and only its
        // first match changes: "30" finds movesCount.
        string text = new Regex(part).Replace(Small, other, 1);
        // A pattern that matches nothing would test the intact level, and a mistake already in
        // that level could pass for the expected one; both are ruled out first.
        Assert.NotEqual(Small, text);
        Assert.Empty(DesignCheck.FindMistakes(LevelDesign.Parse(Small)));

        // Loading may already refuse the text. A level that does load is started too, since a
        // fault may be reported only then; either way there must be exactly one error and no
        // selected level.
        if (LevelsManager.Instance.loadLevel(3, text))
        {
            LevelsManager.Instance.StartLevel(LevelsManager.Instance.currLevelDesign!);
        }

        string error = Assert.Single(game.Host.Errors);
        Assert.StartsWith("Error: Level 3 ", error);
        Assert.Contains(fault, error);
        Assert.Null(LevelDesign.selected);
    }

    /// <summary>Such a level can be played, but doesn't get into the game's content.</summary>
    [Theory]
    [InlineData(@"\n\{""name"":""Generator"".*\n", "\n", "column 0 has no generator")]
    [InlineData("\"width\":4", "\"width\":13", "width is 13, but must be 4 to 12")]
    [InlineData("10,10", "0,0", "generatorGroups[0] has no colour with a weight above 0")]
    [InlineData("\"Red\"", "\"Blue\"", "ColorCollectionGoal asks for Blue, which the level doesn't have")]
    [InlineData(@"\(0, 3\)", "(0, 4)", "slots: (0, 4) lies outside")]
    [InlineData(@"\{""prefabName"".*\n", "],\n", "there is no goal")]
    public void WhatNobodyCanHaveMeantIsNamed(string part, string other, string mistake)
    {
        // The dot of a pattern stops at the end of the line, so one pattern takes out the whole
        // generator. The goal's pattern also takes the bracket that closes the list, which its
        // replacement puts back.
        var level = LevelDesign.Parse(new Regex(part).Replace(Small, other, 1));
        Assert.Equal(mistake, Assert.Single(DesignCheck.FindMistakes(level)));
        Assert.Empty(DesignCheck.FindFaults(level));
    }

    [Fact]
    public void DropsFallColumnByColumnFromTheLowestRow()
    {
        // With one colour in the level a drawn colour can only be 0, which makes the piece of
        // unknown colour predictable: 21000, against 21003 for the yellow one. The yellow one is
        // added first but lies higher, so the expected order proves the sorting by row.
        var level = new LevelDesign { DropHeight = 6, colorCount = 1 };
        foreach (var (x, y, id, colour) in new[] { (2, 5, 21, ItemColor.Yellow), (2, 3, 21, ItemColor.Unknown), (4, 0, 33, ItemColor.Unknown) })
        {
            level.dropSlots.Add(new SlotSettings(x, y) { chip = new SlotContent(id, "piece", SlotContent.Type.Chip) { ["color"] = { ItemColor = colour } } });
        }

        // An empty drop cell adds no column, so 6 must be missing from the keys.
        level.dropSlots.Add(new SlotSettings(6, 0));
        var elements = level.GetDropElementData(out var pieces);
        Assert.Equal([2, 4], elements.Keys);
        Assert.Equal([21000, 21003], elements[2]);
        Assert.Equal([33], elements[4]);
        Assert.Equal(ItemColor.Yellow, pieces[2][1]["color"].ItemColor);
    }

    private static LevelDesign CreateRichLevel()
    {
        var level = new LevelDesign { ID = 12, width = 8, rocketHorizontalProbability = .25f, DropHeight = 2, generatorExtension = new GeneratorExtension(31) };
        level.generatorGroups.Add(new GeneratorGroup(level) { id = 5, ExtGroup = new EleInnerWeightGroup(31) { ExtWeight = 7 } });
        level.generatorGroups.Add(new GeneratorGroup(level) { ExtGroup = new IGeneratorGroup() });
        level.elementGroups.Add(new ElementGroup
        {
            elements =
            [
                new EleColorWeightGroup(32) { ExtWeight = 1, keys = [ItemColor.Orange], values = [4] },
                new EleInnerWeightGroup(31) { ExtWeight = 2 },
                new EleLayerWeightGroup(52) { ExtWeight = 3, OpenWeight = 1, CloseWeight = 3 },
            ],
        });
        level.elementGroups.Add(new ElementGroup { number = 1 });
        level.goals.Add(new LevelGoalInfo { prefabName = "ColorCollectionGoal", goalId = 21, ["say"] = { Text = "say \"hello\" \\ to {them}" } });
        level.dropSlots.Add(new SlotSettings(1, 1));
        var chip = new SlotContent(21, "SimpleChip", SlotContent.Type.Chip);
        chip["cube"].discolorExtension.randomList.AddRange([4, 2]);
        level.slots.Add(new SlotSettings(2, 3) { chip = chip });
        return level;
    }
}
