/*
 * Draws 20,000 times from a level's weighted groups and compares how often each element came up
 * with the expected percentages. One test feeds a column through GeneratorGroup.Generate, the
 * other asks an ElementGroup and its layer group for single draws. Both hand the results to
 * AssertShares, which also refuses elements that nobody expected.
 */
using Ostrel.Windowless;
using Velmora.Board.Colours;
using Velmora.Board.Designs;

namespace Velmora.Tests.Board.Levels;

/// <summary>How often a level's groups draw what.</summary>
public sealed class GroupTests : IDisposable
{
    private const int Draws = 20_000;

    private readonly WindowlessGame game = new();

    public void Dispose() => game.Dispose();

    /// <param name="colours">Of the level.</param>
    /// <param name="keys">Colours of the group.</param>
    /// <param name="weights">Theirs.</param>
    /// <param name="further">The weight of the level's further element, 31.</param>
    /// <param name="left">How many of it may still fall in.</param>
    /// <param name="shares">What is expected: element and percentage.</param>
    [Theory]
    [InlineData(2, "0 1", "10 30", 0, 0, "21000 25, 21001 75")]
    [InlineData(4, "0 1", "10 30", 0, 0, "21000 16.7, 21001 50, 21002 16.7, 21003 16.7")]
    [InlineData(4, "2 0 1 3 4", "10 10 10 10 10", 0, 0, "21000 25, 21001 25, 21002 25, 21003 25")]
    [InlineData(4, "0 1 2 3", "10 10 10 10", 20, 100, "21000 16.7, 21001 16.7, 21002 16.7, 21003 16.7, 31 33.3")]
    [InlineData(4, "0 1 2 3", "10 10 10 10", 20, 0, "21000 25, 21001 25, 21002 25, 21003 25")]
    [InlineData(2, "0 1", "0 0", 20, 100, "31 100")]
    [InlineData(2, "0 1", "0 0", 20, 0, "21000 100")]
    [InlineData(2, "3 4", "5 5", 0, 0, "21003 50, 21004 50")]
    public void AColumnIsFedByWeight(int colours, string keys, string weights, int further, int left, string shares)
    {
        // The group learns the number of colours and the further element only through this static
        // level, so it has to be selected before the group is used.
        LevelDesign.selected = new LevelDesign { colorCount = colours, generatorExtension = new GeneratorExtension(31, left) };
        // Colours that the keys leave out count 10 here: weights 10 and 30 in a level of four
        // colours make 10 + 30 + 10 + 10 = 60, hence 16.7, 50, 16.7 and 16.7 percent.
        var group = new GeneratorGroup
        {
            keys = [.. keys.Split(' ').Select(key => (ItemColor)int.Parse(key))],
            values = [.. weights.Split(' ').Select(int.Parse)],
            ExtGroup = new EleInnerWeightGroup(99) { ExtWeight = further },
        };
        group.Init();
        int total = 0;
        var drawn = group.Generate(Draws, ref total);
        Assert.Equal(drawn.Count(element => element == 31), total);
        AssertShares(shares, drawn);
    }

    [Fact]
    public void APlaceholderDrawsOneOfItsElements()
    {
        var shell = new EleLayerWeightGroup(52) { ExtWeight = 5, OpenWeight = 1, CloseWeight = 3 };
        var group = new ElementGroup
        {
            elements = [new EleInnerWeightGroup(31), shell, new EleColorWeightGroup(32) { ExtWeight = 5, keys = [ItemColor.Blue], values = [1] }],
        };
        group.Init();
        // A coloured element is its id times 1000 plus the colour, so 32 in blue is 32002. Element
        // 31 has been given no weight and must not turn up.
        AssertShares("52 50, 32002 50", Enumerable.Range(0, Draws).Select(_ => group.GenerateSinagle()));
        AssertShares("1 25, 0 75", Enumerable.Range(0, Draws).Select(_ => shell.GetLayerWeight()));
        Assert.Equal(21001, new ElementGroup().GenerateSinagle());
    }

    private static void AssertShares(string expected, IEnumerable<int> drawn)
    {
        var counts = drawn.CountBy(element => element).ToDictionary();
        foreach (string[] share in expected.Split(", ").Select(share => share.Split(' ')))
        {
            Assert.True(counts.Remove(int.Parse(share[0]), out int count), $"{share[0]} was never drawn");
            // At 20,000 draws a share of 50 percent has a standard deviation of about .35 points,
            // so 1.5 leaves enough room for chance.
            Assert.Equal(double.Parse(share[1]), count * 100d / Draws, tolerance: 1.5);
        }

        Assert.Empty(counts);
    }
}
