/*
 * Checks when the game asks for a rating or shows its Facebook page, and what follows from the
 * player's answer. For the conditions, Prepare sets the level, the day's wins and the time of the
 * last showing, and RateUsUtils or LikeUsUtils then decides. For the answers, the real panels are
 * opened and clicked, and the saved data, the wallet and the addresses opened in the window are
 * compared.
 */
using Ostrel.Preferences;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Economy.Feedback;
using Velmora.Economy.Wallet;
using Velmora.Net.Calls;
using Velmora.Tests.AppShell;
using Velmora.Tests.ClientCore.Storage;
using Velmora.Tests.Server;

namespace Velmora.Tests.Economy;

public sealed class FeedbackTests : IDisposable
{
    /// <summary>
    /// In seconds, like the timestamps. The cases use it as it is and with one more, because
    /// exactly a week is still too soon.
    /// </summary>
    private const int Week = 7 * 24 * 3600;

    private readonly WindowGame game = new();
    private readonly HouseServer server;

    public FeedbackTests()
    {
        // Needs the game's host, so it can't be made in a field initializer, which has no access
        // to other fields.
        server = new HouseServer(game.Game.Host);
        server.Connect();
        _ = APIManager.Instance;
        Saves.Load();
        // The level comes from the wallet through this delegate, so what Prepare sets is also what
        // it gives.
        ModuleCaller.getLevel = static () => MUserInfoManager.Instance.GetLevel();
    }

    /// <summary>
    /// Looked up at each use, so it is always the record of the storage as it is now.
    /// </summary>
    private static StorageCommonData Saved => StorageManager.Instance.GetStorage<StorageDeco>().CommonData;

    public void Dispose()
    {
        // The server was built on the game's host, so it goes first.
        server.Dispose();
        game.Dispose();
    }

    /// <summary>"Last" is when it was shown last: seconds ago, another text, or null for never.</summary>
    [Theory]
    [InlineData(15, 4, null, false, "")]
    [InlineData(16, 0, null, false, "win chapter")]
    [InlineData(16, 4, null, true, "")]
    [InlineData(16, 4, Week, false, "")]
    [InlineData(16, 4, Week + 1, false, "win chapter")]
    [InlineData(16, 3, Week + 1, false, "chapter")]
    [InlineData(16, 4, -1, false, "win chapter")]
    public void TheRatingIsAskedForNowAndThen(int level, int wins, int? last, bool hasAnswered, string occasions)
    {
        foreach (string occasion in (string[])["win", "chapter"])
        {
            // Set anew for each occasion, so that the first question can't influence the second.
            Prepare(level, wins, RateUsUtils.TimeKey, last);
            Saved.RateUs = hasAnswered;
            // The number of wins matters only after a win: 0 and 4 let the question through, 3
            // doesn't, while a finished chapter asks with 3 as well.
            bool isDue = RateUsUtils.Check_If_Should_Show_RatedUs(checkCompleteLevelNumer: occasion == "win");
            // The occasion stands on both sides only so that a failure says which of the two it
            // was.
            Assert.Equal((occasion, occasions.Contains(occasion, StringComparison.Ordinal)), (occasion, isDue));
        }
    }

    [Theory]
    [InlineData(20, 3, 3, null, "")]
    [InlineData(21, 3, 2, null, "list")]
    [InlineData(21, 3, 3, null, "win list")]
    [InlineData(21, 2, 3, null, "list")]
    [InlineData(21, 3, 3, Week, "")]
    [InlineData(21, 3, 3, Week + 1, "win list")]
    [InlineData(21, 3, 2, Week + 1, "")]
    public void ThePageIsShownToThoseWhoKnowFacebook(int level, int wins, int connectPrompts, int? last, string occasions)
    {
        foreach (string occasion in (string[])["win", "list"])
        {
            Prepare(level, wins, LikeUsUtils.TimeKey, last);
            Saved.ConnectFacebookNumber = connectPrompts;
            // After a win it takes 3 wins and 3 prompts to connect. The list needs neither the
            // first time, from level 21 on; once the page has been shown, it needs more than a
            // week and the 3 prompts, as the last two cases show.
            bool isDue = occasion == "win" ? LikeUsUtils.If_Should_Show_Like_Us() : LikeUsUtils.If_Should_Show_Like_Us_CommingSoon();
            Assert.Equal((occasion, occasions.Contains(occasion, StringComparison.Ordinal)), (occasion, isDue));
        }
    }

    /// <summary>Who wants to complain but is offline is asked again another time; so is who closes the window.</summary>
    [Theory]
    [InlineData("FiveStar/GreenImage", true, true)]
    [InlineData("OneToFourStar/GreenImage", true, true)]
    [InlineData("OneToFourStar/GreenImage", false, false)]
    [InlineData("BaseBoard/CloseButton", true, false)]
    public void AnAnswerCountsWhenItLeadsSomewhere(string button, bool hasNetwork, bool counts)
    {
        server.HasNetwork = hasNetwork;
        if (!hasNetwork)
        {
            // Has to be in place before the panel opens, since the complaint goes to this server.
            SdkContext.Current.Server = new NoGameServer();
        }

        TessalyCommon.Instance.m_UI.ShowRateUSUI(false);
        game.Game.Run(1);
        game.Click(PopName.GameRateUsPanel, button);
        game.Game.Run(1);
        // Five stars count, and so does a complaint that can be sent. One without a network
        // doesn't, nor does closing the window.
        Assert.Equal(counts, Saved.RateUs);
        Assert.DoesNotContain("GameRateUsPanel", WindowGame.Shown);
        // Only five stars lead out of the game, to one address.
        Assert.Equal(button == "FiveStar/GreenImage" ? 1 : 0, game.Game.Host.Window.OpenedAddresses.Count);
    }

    /// <summary>However often he presses or comes back.</summary>
    [Fact]
    public void AVisitOnThePageIsRewardedOnce()
    {
        for (int visit = 0; visit < 2; visit++)
        {
            var prompt = TessalyCommon.Instance.m_UI.ShowLikeUsUI();
            game.Game.Run(.5);
            game.Click(PopName.GameLikeUsPanel, "btn_likeus/GreenImage");
            // The second press in the same visit must neither open the page again nor pay again.
            game.Click(PopName.GameLikeUsPanel, "btn_likeus/GreenImage");
            game.Game.Run(1.5);
            Assert.Equal("GameLikeUsRewardPanel", WindowGame.Shown);
            UIManager.Instance.Back();
            game.Game.RunUntil(() => prompt.IsOver);
            // The reward panel appears on both visits, but the 50 coins are added only on the
            // first.
            Assert.Equal(50, MUserInfoManager.Instance.GetCoins());
        }

        // Four presses in two visits open the page twice, once for each visit.
        Assert.Equal(2, game.Game.Host.Window.OpenedAddresses.Count);
    }

    /// <summary>
    /// Brings the player into the state of one case. The key decides whether the time belongs to
    /// the rating or to the page.
    /// </summary>
    private void Prepare(int level, int wins, string key, int? last)
    {
        MUserInfoManager.Instance.SetLevel(level);
        Saved.TodayCompleteLevelNumber = wins;
        // Null gives the empty text for "never shown", a negative number the fixed text, and
        // everything else a moment that many seconds before now: Week + 1 is 604801 seconds ago.
        string time = last switch
        {
            null => "",
            < 0 => "17000000000",
            { } seconds => $"{Popupbase.GetTimestamp() - seconds}",
        };
        PreferenceStore.Set(key, time);
    }
}
