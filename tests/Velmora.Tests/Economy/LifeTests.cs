/*
 * Tests how lives come back with time, how unlimited lives add up, and what the counters show
 * meanwhile. Each case has its own EventGame, and works on its wallet and on MLifeManager, which
 * share the same lives. Time is moved by hand, through Pass or the host's clock, so hours go by at
 * once.
 */
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Windows;
using Velmora.Economy.Lives;
using Velmora.Economy.Rewards;
using Velmora.Economy.Wallet;
using Velmora.Tests.Events;

namespace Velmora.Tests.Economy;

public sealed class LifeTests : IDisposable
{
    private readonly EventGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>Half an hour brings a life back, also while nobody plays.</summary>
    [Theory]
    [InlineData(2, 7250, 5, 0)]
    [InlineData(0, 7250, 4, 1749)]
    [InlineData(4, 1798, 4, 1)]
    [InlineData(0, 100_000, 5, 0)]
    [InlineData(3, -7200, 3, 1799)] // The clock was put right: the way back begins now.
    [InlineData(3, -31_536_000, 3, 1799)]
    public void LivesComeBack(int lives, int seconds, int after, int untilNext)
    {
        MLifeManager.Instance.ResetCountDown();
        EventGame.Wallet.SetGoodsCount(GoodsId.Life, lives);
        // 7250 seconds are four half hours and 50 seconds: from no lives that makes 4, with about
        // 1750 seconds to go. From 2 lives the count stops at the full 5.
        _game.Pass(TimeSpan.FromSeconds(seconds));
        Assert.Equal(after, EventGame.Wallet.GetEnergys());
        // A full set waits for nothing, so the countdown is compared only below the maximum.
        if (after < MLife.LifeMaxCount)
        {
            Assert.Equal(untilNext, MLifeManager.Instance.GetCurCD(), 1d);
        }
    }

    [Fact]
    public void TheWayBackBeginsWithTheFirstLifeOfAFullSet()
    {
        EventGame.Wallet.SetGoodsCount(GoodsId.Life, 5);
        _game.Pass(TimeSpan.FromHours(3));
        // The three hours with a full set must not count, so the half hour starts here. The second
        // use, 20 minutes later, must not start it anew: after 11 more minutes 31 have passed, and
        // one life is back.
        EventGame.Wallet.ConsumeEnergy(1, TessalyPos.TimeLengthGot);
        _game.Pass(TimeSpan.FromMinutes(20));
        EventGame.Wallet.ConsumeEnergy(1, TessalyPos.TimeLengthGot);
        Assert.Equal(3, EventGame.Wallet.GetEnergys());
        _game.Pass(TimeSpan.FromMinutes(11));
        Assert.Equal(4, EventGame.Wallet.GetEnergys());
    }

    [Fact]
    public void UnlimitedLivesFillUpAndAddUp()
    {
        EventGame.Wallet.SetGoodsCount(GoodsId.Life, 1);
        var lives = MLifeManager.Instance;
        EventGame.Wallet.AddGoods(GoodsId.InfiniteLife, 3600, TessalyPos.TutorialGot);
        Assert.True(lives.InfiniteLife());
        Assert.Equal(5, EventGame.Wallet.GetEnergys());
        // While lives are unlimited, using one succeeds and takes nothing from the five.
        Assert.True(EventGame.Wallet.ConsumeEnergy(1, TessalyPos.TimeLengthGot));
        Assert.Equal(5, EventGame.Wallet.GetEnergys());

        // The second hour is added to the first, making 120 minutes that must outlast the restart:
        // they still run after 119 and are over after 121.
        lives.life.AddInfiniteLife(3600, TessalyPos.TutorialGot);
        _game.Restart();
        _game.Pass(TimeSpan.FromMinutes(119));
        Assert.True(MLifeManager.Instance.InfiniteLife());
        _game.Pass(TimeSpan.FromMinutes(2));
        Assert.False(MLifeManager.Instance.InfiniteLife());
    }

    /// <summary>He has just paid: until the new ones land, his counters go on as before, and then they never fall back.</summary>
    [Theory]
    [InlineData(GoodsId.Life, 5, "4 28, 5")]
    [InlineData(GoodsId.InfiniteLife, 3600, "4 28, unlimited")]
    public void NobodySeesHisLivesGoBackwards(int goods, int count, string seen)
    {
        EventGame.Wallet.SetGoodsCount(GoodsId.Life, 4);
        MLifeManager.Instance.ResetCountDown();
        _game.Pass(TimeSpan.FromSeconds(60));
        var line = AddGoodData.GiveAward(goods, count, TessalyPos.TutorialGot);
        // The gift is already in the wallet and the count starts anew here, yet the slot must go
        // on from 4 lives and 28 minutes until the gift lands.
        MLifeManager.Instance.ResetCountDown();
        var changes = new List<string>();
        var window = PopWindowBuilder.Pop(PopName.AddGoodsPanel, new[] { line });
        while (!window.IsOver)
        {
            _game.Game.Frame();
            var slot = SceneLoader.FindAll<LifeSlot>()[0];
            string now = slot.InfiniteImage!.IsActive ? "unlimited" : $"{slot.CountText!.Text} {slot.TimeText!.Text.Split(':')[0]}".Trim();
            // Only a changed text is noted, so a single frame in which the counter fell back would
            // add an entry and fail the comparison.
            if (changes.LastOrDefault() != now)
            {
                changes.Add(now);
            }
        }

        Assert.Equal(seen, string.Join(", ", changes));
        Assert.Equal((5, goods == GoodsId.InfiniteLife), (MLifeManager.Instance.Shown.Lives, MLifeManager.Instance.Shown.IsInfinite));
    }

    /// <summary>On a slow machine game time falls behind.</summary>
    [Fact]
    public void TheWindowCountsByThePlayersClock()
    {
        EventGame.Wallet.SetGoodsCount(GoodsId.Life, 2);
        MLifeManager.Instance.ResetCountDown();
        PopWindowBuilder.Pop(PopName.GameLifeSimplePanel);
        // The clock gains 90 seconds while a single frame runs. 1800 less 90 is 1710 seconds, or
        // 28:30; a window counting by game time would still show 29 minutes.
        _game.Game.Host.Clock.Advance(TimeSpan.FromSeconds(90));
        _game.Game.Frame();
        Assert.StartsWith("28:", UIManager.Instance.GetOpenedWindow<GameLifeSimplePanelController>()!.Node.Get<Label>("Time/TimeText").Text, StringComparison.Ordinal);
    }

    [Fact]
    public void AClockThatIsSetBackTakesNoUnlimitedLives()
    {
        MLifeManager.Instance.life.AddInfiniteLife(3600, TessalyPos.TutorialGot);
        _game.Pass(TimeSpan.FromHours(-5));
        Assert.True(MLifeManager.Instance.InfiniteLife());
        // Going back five hours neither ends nor stretches the hour. With these 900 seconds it
        // makes 75 minutes, which still run after 74 and are over after 76.
        MLifeManager.Instance.life.AddInfiniteLife(900, TessalyPos.TutorialGot);
        _game.Pass(TimeSpan.FromMinutes(74));
        Assert.True(MLifeManager.Instance.InfiniteLife());
        _game.Pass(TimeSpan.FromMinutes(2));
        Assert.False(MLifeManager.Instance.InfiniteLife());
    }
}
