/*
 * Pins down small helpers by their results: JSON texts, lenient number parsing, angles and vector
 * texts, deep clones, quarter turns, unordered pairs, readable class names, template values and
 * colours through hue. The tests call the helpers directly and compare with literal values,
 * sharing no state, so they can run in any order. The furniture test is the one that opens a
 * windowless game, which it keeps while it turns a scene node.
 */
using System.Numerics;
using System.Text.Json;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.Windowless;
using Velmora.ClientCore.Chance;
using Velmora.ClientCore.Collections;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Utilities;
using Velmora.Spare;

namespace Velmora.Tests.ClientCore.Utilities;

public class UtilsTests
{
    [Fact]
    public void JsonCarriesAnyTextAndNestsJson()
    {
        string inner = Utils.ObjectToJson(("name", "Ball"), ("Float", 1.5f));
        // The blank before the colon belongs to the format, and the number stands without quotes.
        Assert.Equal("{\"name\" :\"Ball\",\"Float\" :1.5}", inner);

        // Opens with a brace like JSON but isn't valid, so it has to come back as a string, with
        // quote, backslash and line break escaped. The valid object in "inner" is nested instead,
        // while the array text in "keys" stays a string.
        const string awkward = "{ \"said\" the \\ \n";
        string outer = Utils.ObjectToJson(("inner", inner), ("keys", "[0,1]"), ("text", awkward), ("none", null));
        var read = JsonDocument.Parse(outer).RootElement;
        Assert.Equal(1.5f, read.GetProperty("inner").GetProperty("Float").GetSingle());
        Assert.Equal("[0,1]", read.GetProperty("keys").GetString());
        Assert.Equal(awkward, read.GetProperty("text").GetString());
        Assert.Equal("", read.GetProperty("none").GetString());
    }

    [Theory]
    [InlineData("-7", -7)]
    [InlineData("12a", 0)]
    [InlineData("99999999999", 0)]
    [InlineData("", 0)]
    [InlineData(null, 0)]
    public void WhatIsNoNumberCountsAsNone(string? text, int number) => Assert.Equal(number, Utils.StrToInt(text));

    /// <summary>
    /// The last two numbers count from the z axis and from the x axis. For (-3, -3) both give 225,
    /// but (3, -3) gives 135 and -45: the second angle can be negative, and isn't simply 90 minus
    /// the first.
    /// </summary>
    [Theory]
    [InlineData(0, 5, 0, 90)]
    [InlineData(5, 0, 90, 0)]
    [InlineData(-3, -3, 225, 225)]
    [InlineData(3, -3, 135, -45)]
    [InlineData(-5, 0, 270, 180)]
    public void AWayHasADirection(int x, int z, int fromZ, int fromX)
    {
        // The heights differ, 2 against 9, and must not change the angles.
        var (start, end) = (new Vector3(1, 2, 3), new Vector3(1 + x, 9, 3 + z));
        Assert.Equal((fromZ, fromX), (Utils.GetAngleY(start, end), Utils.GetAngle(start, end)));
        // Texts hold whole numbers, rounded and not cut off: for x = -3 the coordinate is -2,
        // written from -1.6, and cutting would give -1.
        Assert.Equal(end, Utils.StringToVector3(Utils.Vector3ToString(end + new Vector3(.4f))));
    }

    [Fact]
    public void DeepClonesShareNothing()
    {
        var record = new Record { Cells = { new int2(1, 2) }, Named = { ["a"] = [1] } };
        // A record that holds itself would send a plain recursive copy round without end; the copy
        // has to point to itself, not to the source.
        record.Self = record;
        var copy = Utils.DeepClone(record);
        // The source changes after the copy was made. The list inside the dictionary shows that
        // the copying goes deeper than one level.
        record.Cells[0] = int2.zero;
        record.Named["a"][0] = 9;
        Assert.Equal([new int2(1, 2)], copy.Cells);
        Assert.Equal([1], copy.Named["a"]);
        Assert.Same(copy, copy.Self);
    }

    [Theory]
    [InlineData(40, 0)]
    [InlineData(50, 90)]
    [InlineData(200, 180)]
    [InlineData(300, 270)]
    [InlineData(330, 0)]
    public void FurnitureStandsInQuarterTurns(int degrees, int quarter)
    {
        using var game = new WindowlessGame();
        var thing = new Scenode("Chair").Transform;
        thing.LocalRotation = Quaternion.CreateFromYawPitchRoll(float.DegreesToRadians(degrees), .2f, .1f);
        Utils.AmendBuildingRotation(thing);
        // Yaw alone snaps to the nearest quarter, 330 going on to 360 and so to 0; pitch and roll
        // stay as they were.
        var wanted = Quaternion.CreateFromYawPitchRoll(float.DegreesToRadians(quarter), .2f, .1f);
        // A quaternion and its negative are the same turn, hence the absolute value: 1 means
        // equal.
        Assert.Equal(1, MathF.Abs(Quaternion.Dot(wanted, thing.LocalRotation)), 1e-4);
    }

    [Fact]
    public void PairsHaveNoOrder()
    {
        var mixes = new Dictionary<Pair<string>, int> { [new("Bomb", "Rocket")] = 1 };
        // Works only if both orders give the same hash code as well as being equal.
        Assert.Equal(1, mixes[new Pair<string>("Rocket", "Bomb")]);
        Assert.False(mixes.ContainsKey(new Pair<string>("Rocket", "Rocket")));
    }

    [Theory]
    [InlineData("ColorCollectionGoal", "", "Goal", true, "Color Collection")]
    [InlineData("ABGoal", "A", "Goal", false, "B")]
    public void ClassNamesBecomeReadable(string name, string prefix, string suffix, bool spaces, string expected) =>
        Assert.Equal(expected, Utils.NameFormat(name, prefix, suffix, spaces));

    [Fact]
    public void TemplatesWriteCellsAndRangesAsTexts()
    {
        Assert.Equal(new int2(2, -1), ValueReader.Read(typeof(int2?), "(2, -1)"));
        Assert.Equal(new FloatRange(.5f, 2), ValueReader.Read(typeof(FloatRange), "(0.5,2)"));
        Assert.True(ValueReader.IsPlain(typeof(FloatRange)));
    }

    [Fact]
    public void ColoursSurviveTheWayThroughHue()
    {
        // Includes a half transparent colour, whose alpha must survive, and a grey, which has no
        // hue to come back from.
        Colour[] colours = [new(255, 73, 12), new(12, 200, 90, 40), new(30, 31, 220), new(90, 90, 90)];
        Assert.All(colours, colour => Assert.Equal(colour, new HSBColor(colour).ToColor()));

        // Hue is a circle. From .1 to .8 it is .7 upwards but .3 down through zero, so halfway is
        // .1 - .15 = -.05, which wraps to .95.
        Assert.Equal(.95f, HSBColor.Lerp(new(.1f, 1, 1), new(.8f, 1, 1), .5f).h, .001f);
    }

    private sealed class Record
    {
        public List<int2> Cells = [];
        public Dictionary<string, List<int>> Named = [];
        public Record? Self;
    }
}
