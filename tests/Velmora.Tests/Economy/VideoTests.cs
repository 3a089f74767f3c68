/*
 * Plays through the reward video from the life window to the return to the game, with a test ad
 * network in place of a real one. Begin sets the mood of the network, the lives and the configured
 * networks, and Ask goes on to open the window and click for the video. The tests then let game
 * time pass or press keys, and compare lives, the day's count of videos and the reported steps.
 * AssertIsBack finally checks that the ad has let go of the game.
 */
using Ostrel.Hosting;
using Ostrel.Scenes;
using Velmora.AppShell.Ads;
using Velmora.AppShell.Leaving;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Plugins;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Economy.Wallet;
using Velmora.Plugins;
using Velmora.Plugins.Ads;
using Velmora.Plugins.TestAds;
using Velmora.Tests.AppShell;
using Velmora.Tests.ClientCore.Storage;

namespace Velmora.Tests.Economy;

/// <summary>A life for watching a video, as the player gets it.</summary>
public sealed class VideoTests : IDisposable
{
    private readonly WindowGame game = new();
    /// <summary>
    /// Handed to TessalyCommon in the constructor, so that the steps of an ad end up in this list
    /// in the order in which they are reported.
    /// </summary>
    private readonly Steps reported = new();

    public VideoTests()
    {
        Saves.Load();
        TessalyCommon.Instance.SetInstances(reported);
    }

    private static int Lives => MUserInfoManager.Instance.GetEnergys();

    /// <summary>
    /// Read from storage at each call, so it also shows what a restart has loaded.
    /// </summary>
    private static int Watched => StorageManager.Instance.GetStorage<StorageDeco>().CommonData.RewardTodayCounter;

    /// <summary>
    /// Null while no ad is on the screen, which the tests use to tell whether it has closed.
    /// </summary>
    private static TestAdScreen? Screen => SceneLoader.FindAll<TestAdScreen>().FirstOrDefault();

    private static string? Toast => SceneLoader.FindAll<TipMessage>().FirstOrDefault()?.Node.Get<MessageView>().StrText.Text;

    public void Dispose() => game.Dispose();

    [Fact]
    public void WhoWatchesToTheEndGetsALife()
    {
        Ask(TestAdMood.Good);
        Assert.True(RunningGame.Current.IsCovered);
        // The reward falls due after ten seconds: at 9.9 nothing has changed, and at 10.1 the life
        // and the count come together. Closing the ad afterwards adds nothing more.
        game.Game.Run(9.9);
        Assert.Equal((1, 0), (Lives, Watched));
        game.Game.Run(.2);
        Assert.Equal((2, 1), (Lives, Watched));
        game.Press(Key.Escape);
        game.Game.Run(1);
        Assert.Equal((2, 1), (Lives, Watched));
        Assert.Equal([TessalyPos.PopAdsWindow, TessalyPos.StartPlayAds, TessalyPos.FinishRewarded], reported.All);
        AssertIsBack("AddGoodsPanel");
    }

    [Fact]
    public void ADoubleClickBringsOneVideo()
    {
        Begin(TestAdMood.Good, lives: 1, Constants.Admob, Constants.IronSource);
        PopWindowBuilder.Pop(PopName.GameLifePanel);
        game.Game.Run(.5);
        // Switched on just before the clicks, so the ad may need real time to come up. The loop
        // below therefore sleeps a millisecond between frames, and gives up after 10,000 rounds.
        game.Game.Host.HasWorkers = true;
        game.Click(PopName.GameLifePanel, "FreeLifeButton");
        // No frame runs between the two clicks, so the second one arrives before the first has
        // brought up an ad.
        game.Click(PopName.GameLifePanel, "FreeLifeButton");
        for (int i = 0; i < 10_000 && !Screen.IsAlive(); i++)
        {
            Thread.Sleep(1);
            game.Game.Frame();
        }

        // Gives a second ad the time to appear before the screens are counted.
        game.Game.Run(1);
        Assert.Single(SceneLoader.FindAll<TestAdScreen>());
        Assert.Equal([TessalyPos.PopAdsWindow, TessalyPos.StartPlayAds], reported.All);
    }

    [Fact]
    public void WhoClosesTheGameDuringTheVideoKeepsWhatHeHasEarned()
    {
        Ask(TestAdMood.Good);
        game.Game.Run(10.1);
        // The ad is still open here. The life must have been saved when it was earned, not when
        // the ad is closed.
        game.Game.RestartAndLoad();
        Assert.Equal((2, 1), (Lives, Watched));
    }

    /// <summary>Some networks tell of it twice. Whoever comes back then may find the window gone that has offered it.</summary>
    [Fact]
    public void ARewardComesOnceWhateverTheNetworkSays()
    {
        Ask(TestAdMood.Good);
        AdsUnitDefine? watched = null;
        // Keeps the unit that the network reports, so that the same one can be reported a second
        // time below.
        SDK.Instance.m_AdsDispather.onAdsWatched.Add(unit => watched = unit);
        game.Game.Run(10.1);
        SDK.Instance.m_AdsDispather.ProcessAdsWatched(watched!);
        // Takes away the window that offered the video while the ad still covers the game. Closing
        // the ad must then show the reward without an error.
        UIManager.Instance.ClearAllWindows();
        game.Press(Key.Escape);
        game.Game.Run(1);
        Assert.Equal((2, 1), (Lives, Watched));
        AssertIsBack("AddGoodsPanel");
        Assert.Empty(game.Game.Host.Errors);
    }

    [Fact]
    public void AFaultAroundAnAdIsReported()
    {
        bool isOver = false;
        // Shown directly, without Begin or a window. The exception from Shown must be recorded
        // once, and Closed must still be called, or whoever waits for the end of the ad would wait
        // for good.
        TestAdNetwork.Instance.Show(AD_Type.Interstitial, Constants.Admob, new TestAdSteps(
            Shown: static () => throw new InvalidOperationException("I can't."), Closed: () => isOver = true));
        game.Game.Run(.5);
        Assert.Single(game.Game.Host.Errors);
        game.Game.Run(20);
        Assert.True(isOver);
    }

    /// <summary>He is asked before he loses the reward, and may change his mind.</summary>
    [Fact]
    public void WhoLeavesEarlyGetsNothing()
    {
        Ask(TestAdMood.Good);
        // Escape in the first moment does not end the ad: its cross is still there to be clicked
        // 2.5 seconds later.
        game.Press(Key.Escape);
        game.Game.Run(2.5);
        game.Click(Screen!.Node.Find("Cross"));
        // Longer than the whole video. As no life is given in the end, the video does not go on
        // while the question is open.
        game.Game.Run(20);
        game.Click(Screen!.Node.Find("Question/Panel/Stay"));
        game.Game.Run(1);
        // Once the video has run for a while, Escape brings up the same question as the cross.
        game.Press(Key.Escape);
        game.Click(Screen!.Node.Find("Question/Panel/Leave"));
        game.Game.Run(1);
        Assert.Equal((1, 0), (Lives, Watched));
        Assert.Equal([TessalyPos.PopAdsWindow, TessalyPos.StartPlayAds, TessalyPos.QuitAdsHalfWay], reported.All);
        AssertIsBack("GameLifePanel");
    }

    [Theory]
    [InlineData(TestAdMood.Fails, Constants.Admob, "UI_VIDEO_Failed_Msg")]
    [InlineData(TestAdMood.Fails, Constants.IronSource, "UI_VIDEO_Failed_Msg")]
    [InlineData(TestAdMood.BreaksOff, Constants.Admob, "UI_VIDEO_Too_Short_Msg")]
    [InlineData(TestAdMood.BreaksOff, Constants.AppLovin, "UI_VIDEO_Too_Short_Msg")]
    [InlineData(TestAdMood.Missing, Constants.Admob, "UI_NETWORK_Error_Try_Again_Msg")]
    public void AVideoThatGoesWrongSaysSoAndChangesNothing(TestAdMood mood, string network, string message)
    {
        // Ask opens the window directly, so the button can be clicked even when there is no video,
        // as with Missing.
        Ask(mood, network);
        game.Game.RunUntil(() => Toast == LocaleConfigManager.Instance.GetLocalizedString("&key." + message), 8);
        Assert.Equal((1, 0), (Lives, Watched));
        AssertIsBack("GameLifePanel");
    }

    /// <summary>Without a video, and after the last one of the day, there are only lives for coins.</summary>
    [Theory]
    [InlineData(TestAdMood.Good, 2, 4, "GameLifePanel")]
    [InlineData(TestAdMood.Good, 2, 5, "GameLifeSimplePanel")]
    [InlineData(TestAdMood.Good, 3, 0, "GameLifeSimplePanel")]
    [InlineData(TestAdMood.Missing, 2, 0, "GameLifeSimplePanel")]
    [InlineData(TestAdMood.Silent, 2, 0, "GameLifeSimplePanel")]
    public void VideosAreOfferedOnlyWhenThereIsOne(TestAdMood mood, int lives, int watched, string window)
    {
        Begin(mood, lives);
        for (int i = 0; i < watched; i++)
        {
            // Each call counts one video as watched today. Four still leave an offer and the fifth
            // uses up the day; with 3 lives there is no offer even at a count of 0.
            TessalyCommon.Instance.m_Ads.RefreshRewardTimeFlag();
        }

        TessalyCommon.Instance.m_UI.ShowAddStrengthUI();
        Assert.Equal(window, WindowGame.Shown);
    }

    private void Begin(TestAdMood mood, int lives, params string[] networks)
    {
        // Mood and networks are set before Initialize, and the five seconds after it give the
        // network time to load an ad before a window asks for one. Without a named network, Admob
        // is used.
        ConfigurationController.Instance.TestAds = mood;
        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Life, lives);
        AdConfig.Instance.UpdateAdConfig([.. networks.DefaultIfEmpty(Constants.Admob).Select(static network => KeyValuePair.Create(network, 1))]);
        SDK.Instance.Initialize(TestAdNetwork.Instance);
        game.Game.Run(5);
    }

    private void Ask(TestAdMood mood, string network = Constants.Admob)
    {
        Begin(mood, lives: 1, network);
        PopWindowBuilder.Pop(PopName.GameLifePanel);
        game.Game.Run(.5);
        game.Click(PopName.GameLifePanel, "FreeLifeButton");
        // One frame brings up the ad, so the times in the tests count from about its start.
        game.Game.Frame();
    }

    /// <summary>The game goes on, and nothing is left of the ad: the next time that the player leaves, he does so by himself.</summary>
    private void AssertIsBack(string window)
    {
        Assert.Contains(window, WindowGame.Shown);
        Assert.Null(Screen);
        int returns = 0;
        // Added after the ad has closed, so it counts just the one leave and return made here. Any
        // other number than 1 would mean that the game's pausing is still out of step.
        GamePauseManager.Instance.Returned.Add(_ => returns++);
        game.Game.Game.SetAway(true);
        game.Game.Game.SetAway(false);
        Assert.Equal(1, returns);
    }

    private sealed class Steps : TessalyBIBase
    {
        public List<TessalyPos> All { get; } = [];

        /// <summary>
        /// Type and placement are dropped, as the tests compare the order of the steps alone.
        /// </summary>
        public override void Ads_BI(TessalyPos pos, string type, uint placement) => All.Add(pos);
    }
}
