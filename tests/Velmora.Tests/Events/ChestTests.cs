using System.Globalization;
using Ostrel.Timing;
using Velmora.Events.ChestChallenge;

namespace Velmora.Tests.Events;

public sealed class ChestTests : IDisposable
{
    private readonly EventGame _game = new();

    private static GameTreasureMgr Chests => GameTreasureMgr.Instance;

    public void Dispose() => _game.Dispose();

    /// <summary>Hours from one finished task to the next wish for one. The game begins at nine in the morning.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(15, true)]
    [InlineData(-1, false)]
    [InlineData(-10, false)]
    [InlineData(-2000, false)]
    public void EachDayHasOneTask(double hours, bool isThereOne)
    {
        Assert.True(Chests.checkClickAble());
        Chests.finishTreasureTask();
        _game.Game.Host.Clock.Advance(TimeSpan.FromHours(hours));
        Assert.Equal(isThereOne, Chests.checkClickAble());

        _game.Game.Host.Clock.Advance(TimeSpan.FromDays(1));
        Assert.True(Chests.checkClickAble());
    }

    [Fact]
    public void ATaskThatIsOpenStaysAndItsLastLevelCanBeAskedFor()
    {
        Assert.True(Chests.checkClickAble());
        int[] levels = Chests.m_TreasureInfo.treasureLevels;
        Chests.SetTreasureLevel(15);
        _game.Pass(TimeSpan.FromDays(2));
        _game.Restart();
        Assert.True(Chests.checkClickAble());
        Assert.Equal(levels, Chests.m_TreasureInfo.treasureLevels);
        Assert.Equal(levels[^1], Chests.getLevel(Chests.GetTreasureLevel()));
    }

    /// <summary>Older games wrote the day as the player's language has it.</summary>
    [Fact]
    public void OldAndUnreadableDaysAreUnderstood()
    {
        string today = Clock.LocalNow.ToString(CultureInfo.CurrentCulture);
        Assert.Equal((true, false, false), (Chests.todayAlreadyOpen(today), Chests.todayAlreadyOpen("soon"), Chests.todayAlreadyOpen("")));
    }
}
