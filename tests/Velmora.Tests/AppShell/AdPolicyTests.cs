/*
 * Checks when interstitials and reward videos may be shown, and that a reward is paid only for its
 * own video. The clock of the game is moved by hand, so minutes and days pass at once. Load
 * reports a unit as loaded without any real network; then the test asks Ads, and compares the
 * answer or the counters in Saved with what the limits allow.
 */
using Ostrel.Timing;
using Velmora.AppShell.Ads;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.ClientCore.Plugins;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Plugins;
using Velmora.Plugins.Ads;
using Velmora.Tests.Events;

namespace Velmora.Tests.AppShell;

public sealed class AdPolicyTests : IDisposable
{
    private readonly EventGame game = new();

    private static TessalyAdBase Ads => TessalyCommon.Instance.m_Ads;

    private static StorageCommonData Saved => StorageManager.Instance.GetStorage<StorageDeco>().CommonData;

    public void Dispose() => game.Dispose();

    /// <summary>All of it must hold, and a limit that is just reached refuses. The numbers are those of the tables.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false, 1)]
    [InlineData(false, 0, 300f)]
    [InlineData(true, 0, 0f, TessalyPos.EnterIntoMainScene)]
    [InlineData(false, 0, 301f, TessalyPos.GameResumeFromBackground, true)]
    [InlineData(false, 0, 301f, TessalyPos.GameResumeFromBackground, false, 599.9)]
    [InlineData(false, 0, 301f, TessalyPos.GameResumeFromBackground, false, 600, false)]
    [InlineData(false, 0, 301f, TessalyPos.GameResumeFromBackground, false, 600, true, 30)]
    [InlineData(false, 0, 301f, TessalyPos.GameResumeFromBackground, false, 600, true, 31, 3)]
    public void PicturesComeSeldom(
        bool isShown,
        int cents = 0,
        float away = 300.1f,
        TessalyPos place = TessalyPos.GameResumeFromBackground,
        bool isBanned = false,
        double sinceLast = 600,
        bool isLoaded = true,
        int level = 31,
        int shownToday = 2)
    {
        StorageManager.Instance.GetStorage<StorageCommon>().RevenueUSDCents = (ulong)cents;
        ModuleCaller.getLevel = () => level;
        Ads.isInterstitialBanned = isBanned;
        // With the wrong kind loaded the SDK is ready, but has nothing that fits the question.
        Load(isLoaded ? AD_Type.Interstitial : AD_Type.RewardVideo);
        // The clock moves on only after this call, so sinceLast is the time between it and the
        // question: 599.9 seconds are too few, 600 will do. The day is stamped after the move as
        // well, or a run close to midnight would count shownToday for yesterday.
        Ads.EmptyInCallBack(place);
        game.Game.Host.Clock.Advance(TimeSpan.FromSeconds(sinceLast));
        (Saved.InterstialLastShowDay, Saved.InterstitialTodayCounter) = ($"{Clock.LocalNow:yyyyMMdd}", shownToday);
        // On a return from the background the time away must be above 300 seconds; for
        // EnterIntoMainScene even 0 is accepted.
        Assert.Equal(isShown, Ads.ShouldShowInterstitial(new TessalyPosData { m_Pos = place, m_Params = [away] }));
    }

    [Fact]
    public void ANewDayBeginsAtMidnightWhereThePlayerLives()
    {
        Load(AD_Type.RewardVideo);
        // Without settings from the server five videos a day are allowed, and each
        // RefreshRewardTimeFlag counts one.
        for (int i = 0; i < 5; i++)
        {
            Assert.True(Ads.ShouldShowRV(TessalyPos.EnergyNotEnough));
            Ads.RefreshRewardTimeFlag();
        }

        var midnight = Clock.LocalNow.Date.AddDays(1);
        game.Game.Host.Clock.Advance(midnight - Clock.LocalNow - TimeSpan.FromSeconds(1));
        Assert.False(Ads.ShouldShowRV(TessalyPos.EnergyNotEnough));

        // Even if the last video goes on until then.
        game.Game.Host.Clock.Advance(TimeSpan.FromSeconds(1));
        // This video is counted before anyone asks on the new day, so counting has to notice the
        // change of day too: the result is 1, not 6.
        Ads.RefreshRewardTimeFlag();
        Assert.Equal((true, 1), (Ads.ShouldShowRV(TessalyPos.EnergyNotEnough), Saved.RewardTodayCounter));
        game.Game.Host.Clock.Advance(TimeSpan.FromDays(1));
        // A tuple is evaluated from left to right, so the counter is read after the question.
        Assert.Equal((true, 0), (Ads.ShouldShowRV(TessalyPos.EnergyNotEnough), Saved.RewardTodayCounter));
    }

    /// <summary>What the server says holds until it says something else. If it can't be read, or lacks something, nothing changes.</summary>
    [Theory]
    [InlineData("""{"limit_per_day":1,"show_ad_min_energy":2,"one_video_add_energy_count":3}""", 1)]
    [InlineData("""{"limit_per_day":1}""", 5)]
    [InlineData("""{"limit_per_day":"many","show_ad_min_energy":2,"one_video_add_energy_count":3}""", 5)]
    public void TheServerSetsTheLimits(string settings, int limit)
    {
        Ads.UpdateConfig("ad/reward_video", settings);
        // The second round follows a restart and has no UpdateConfig, so it passes only if the
        // limit was kept. Starting from limit - 1 leaves room for exactly one video.
        for (int start = 0; start < 2; start++)
        {
            Load(AD_Type.RewardVideo);
            (Saved.RewardLastShowDay, Saved.RewardTodayCounter) = ($"{Clock.LocalNow:yyyyMMdd}", limit - 1);
            Assert.True(Ads.ShouldShowRV(TessalyPos.EnergyNotEnough));
            Ads.RefreshRewardTimeFlag();
            Assert.False(Ads.ShouldShowRV(TessalyPos.EnergyNotEnough));
            game.Restart();
        }
    }

    /// <summary>The reward for a video that didn't come isn't paid for the next one.</summary>
    [Fact]
    public void AVideoThatNoNetworkMayShowIsForgotten()
    {
        AdConfig.Instance.UpdateAdConfig([new(Constants.Admob, 1)]);
        Load(AD_Type.RewardVideo, Constants.AppLovin);
        bool isPaid = false;
        // Only Admob is configured, so the AppLovin unit is refused, and the callback has to be
        // dropped with it.
        Assert.False(Ads.TryShowRewardedVideo(TessalyPos.EnergyNotEnough, (_, _) => isPaid = true));

        var next = Load(AD_Type.RewardVideo);
        Assert.True(Ads.TryShowRewardedVideo(TessalyPos.Debug, null));
        // This video was shown without a callback, so only the one left over from the refused
        // attempt could set isPaid.
        SDK.Instance.m_AdsDispather.ProcessAdsWatched(next);
        game.Game.Frame();
        Assert.Equal((false, 1), (isPaid, Saved.RewardTodayCounter));
    }

    /// <summary>
    /// Returns the unit so that a test can later report the same one as watched.
    /// </summary>
    private static AdsUnitDefine Load(AD_Type kind, string network = Constants.Admob)
    {
        SDK.Instance.Initialize(TestAdNetwork.Instance);
        var unit = new AdsUnitDefine { m_PluginName = network, m_Type = kind };
        SDK.Instance.m_AdsDispather.ProcessAdsLoaded(unit, null);
        return unit;
    }
}
