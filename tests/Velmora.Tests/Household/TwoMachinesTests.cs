namespace Velmora.Tests.Household;

/// <summary>One player, two computers, one server: he finds his game wherever he goes on.</summary>
public sealed class TwoMachinesTests : IDisposable
{
    private const string Home = "UIChapterSelect";
    private const string Question = "ProfileSelectPanel";

    private readonly Machine desk = new();
    private readonly Machine sofa;

    public TwoMachinesTests()
    {
        sofa = new Machine(desk);
        desk.Connect();
        desk.Coins = 100;
        desk.Close();
        sofa.Connect();
    }

    public void Dispose()
    {
        sofa.Dispose();
        desk.Dispose();
    }

    /// <summary>What he has done in the last moment before he closes the window is there, too.</summary>
    [Fact]
    public void WhoPlaysInTurnsIsNeverAsked()
    {
        Assert.Equal((Home, 100), (sofa.Shown, sofa.Coins));
        for (int evening = 0; evening < 3; evening++)
        {
            sofa.Coins += 5;
            sofa.Close();
            desk.Play();
            Assert.Equal((Home, sofa.Coins), (desk.Shown, desk.Coins));
            desk.Run(40);
            Assert.Equal(Home, desk.Shown);
            desk.Coins += 7;
            desk.Close();
            sofa.Play();
            Assert.Equal((Home, desk.Coins), (sofa.Shown, sofa.Coins));
        }

        Assert.Empty(desk.Game.Host.Errors.Concat(sofa.Game.Host.Errors));
    }

    /// <summary>Both have moved on, and by equally many changes.</summary>
    [Theory]
    [InlineData(0, 120)]
    [InlineData(1, 90)]
    public void WhoHasPlayedOnBothChooses(int choice, int coins)
    {
        sofa.Line.HasNetwork = false;
        sofa.Coins = 90;
        sofa.Run(2);
        desk.Play();
        desk.Coins = 120;
        desk.Close();
        sofa.Line.HasNetwork = true;
        sofa.Play();
        Assert.EndsWith(Question, sofa.Shown, StringComparison.Ordinal);
        sofa.Click(Question, $"BgImage{choice}/GreenImage");
        sofa.Run(3);
        Assert.Equal((Home, coins), (sofa.Shown, sofa.Coins));

        // The other one is not asked about what is decided.
        sofa.Close();
        desk.Play();
        Assert.Equal((Home, coins), (desk.Shown, desk.Coins));
    }
}
