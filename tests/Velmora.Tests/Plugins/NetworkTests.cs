/*
 * Runs each ad network against scripted ads and compares, as one string, what the game hears and
 * in which order. A NetworkGame gives all ads to one network, time passes only in its Run, and Run
 * returns the news gathered since the last call and clears them. So the seconds in these tests
 * matter: they must be long enough for a load or a new attempt, or short enough to keep one out.
 * The later tests look at Google's order of places, its settings and AppLovin's waiting times.
 */
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Plugins;
using Velmora.Plugins.Configuration;
using Velmora.Plugins.Networks.Admob;

namespace Velmora.Tests.Plugins;

/// <summary>All networks meet the same ads. What they make of them differs, and so does what the game hears.</summary>
public sealed class NetworkTests
{
    /// <summary>AdColony has no videos.</summary>
    [Fact]
    public void ANewGameSoonHasAdsOfAllNetworks()
    {
        using var game = new NetworkGame();
        game.Manager.Initialize();
        game.Run(35);
        // Each status has one line for each network, so line breaks are counted: seven with
        // pictures, and six with videos.
        Assert.Equal((7, 6), (game.Manager.InterstitialStatus().Count('\n'), game.Manager.RewardVideoStatus().Count('\n')));
    }

    /// <param name="network">Whose ad is shown.</param>
    /// <param name="kind">Picture or video.</param>
    /// <param name="whole">What is heard of an ad that is seen to its end,</param>
    /// <param name="early">of one that is closed before that,</param>
    /// <param name="unshown">and of one that can't be shown.</param>
    [Theory]
    [InlineData(Constants.Admob, AD_Type.Interstitial, "left, over, back", "left, over, back", "left, over, back")]
    [InlineData(Constants.Admob, AD_Type.RewardVideo, "reward, over, lives", "left, over", "left, over")]
    [InlineData(Constants.Audience, AD_Type.Interstitial, "over, back", "over, back", "over, back")]
    [InlineData(Constants.Audience, AD_Type.RewardVideo, "reward, lives", "reward, lives", "left")]
    [InlineData(Constants.AdColony, AD_Type.Interstitial, "over, back", "over, back", "over, back")]
    [InlineData(Constants.Chartboost, AD_Type.Interstitial, "over, back", "over, back", "over, back")]
    [InlineData(Constants.Chartboost, AD_Type.RewardVideo, "reward, lives", "left", "left")]
    [InlineData(Constants.IronSource, AD_Type.Interstitial, "reward, over, back", "reward, over, back", "error 5, back")]
    [InlineData(Constants.IronSource, AD_Type.RewardVideo, "reward, lives", "left", "error 5")]
    [InlineData(Constants.AppLovin, AD_Type.Interstitial, "over, back", "over, back", "over, back")]
    [InlineData(Constants.AppLovin, AD_Type.RewardVideo, "reward, left, lives", "left", "left")]
    [InlineData(Constants.OstrelAds, AD_Type.Interstitial, "over, reward, back", "over, reward, back", "error 5, back")]
    [InlineData(Constants.OstrelAds, AD_Type.RewardVideo, "over, reward, lives", "over, left", "error 5")]
    public void AdsAreShownOneAfterTheOther(string network, AD_Type kind, string whole, string early, string unshown)
    {
        using var game = new NetworkGame(network);
        game.Manager.Initialize();
        // All three run in the same game, so the network must also have loaded a new ad after each
        // one, even after one that failed.
        Assert.Equal(whole, Hear(() => See(toItsEnd: true)));
        Assert.Equal(early, Hear(() => See(toItsEnd: false)));
        Assert.Equal(unshown, Hear(() => game.Ads.Steps.Failed?.Invoke("It is torn.")));

        string Hear(Action see)
        {
            // Time enough to load an ad. The result is dropped, and with it the news of loading,
            // so that only the showing is compared.
            game.Run(65);
            game.Play(kind);
            see();
            // Long enough for what is still on its way, but too short for the next ad: loading
            // takes a second, so no "ready" gets in here.
            return game.Run(.1);
        }

        void See(bool toItsEnd)
        {
            // Steps belongs to the ad shown last, so it is read only after Play. A step that the
            // network hasn't set is passed over.
            game.Ads.Steps.Shown?.Invoke();
            // Only a video is rewarded. For a picture both ways are the same, which is why the
            // first two results are equal in each of its rows.
            if (toItsEnd && kind == AD_Type.RewardVideo)
            {
                game.Ads.Steps.Rewarded?.Invoke();
            }

            game.Ads.Steps.Closed?.Invoke();
        }
    }

    /// <summary>Whoever has asked for an ad waits for its end, so he must hear that it is gone.</summary>
    [Theory]
    [InlineData(Constants.Admob, "error 7, back")]
    [InlineData(Constants.Audience, "error 14, back")]
    [InlineData(Constants.AdColony, "error 7, back")]
    [InlineData(Constants.Chartboost, "error 14, back")]
    [InlineData(Constants.IronSource, "error 14, back")]
    [InlineData(Constants.AppLovin, "error 14, back")]
    [InlineData(Constants.OstrelAds, "error 7, back")]
    public void AnAdThatIsGoneEndsAtOnce(string network, string heard)
    {
        using var game = new NetworkGame(network);
        game.Manager.Initialize();
        // Announces a picture that the network has never loaded. The manager then believes in an
        // ad that isn't there when it is to be played.
        game.Reports.ProcessAdsLoaded(new AdsUnitDefine { m_PluginName = network, m_Type = AD_Type.Interstitial }, null);
        // Drops the news so far. It is also too short for a real ad to be loaded, which would take
        // a second.
        game.Run(.1);
        game.Play(AD_Type.Interstitial);
        Assert.Equal(heard, game.Run(.1));
    }

    /// <summary>No network is asked all the time, and AdColony isn't asked again at all.</summary>
    [Theory]
    [InlineData(Constants.Admob, "none, none, none", "ready, ready")]
    [InlineData(Constants.Audience, "none, none, none, none", "ready, ready, ready, ready")]
    [InlineData(Constants.AdColony, "", "")]
    [InlineData(Constants.Chartboost, "", "ready, ready")]
    [InlineData(Constants.AppLovin, "none, none", "ready, ready")]
    public void ANetworkWithoutAdsIsAskedAgainWhenItCanBeReached(string network, string first, string later)
    {
        using var game = new NetworkGame(network);
        // Set before the start, so that the first attempts fail as well. ScriptedAds reads it when
        // a load ends, not when it begins.
        game.Ads.Trouble = "There are none.";
        game.Manager.Initialize();
        Assert.Equal(first, game.Run(25));
        // There are ads again before the connection goes. The silence of the next 100 seconds is
        // therefore due to the missing network, not to missing ads.
        game.Ads.Trouble = null;
        game.Line.NetworkStatus = NetworkStatus.NoNetwork;
        Assert.Equal("", game.Run(100));
        game.Line.NetworkStatus = NetworkStatus.Wifi;
        Assert.Equal(later, game.Run(65));
    }

    /// <summary>The last place isn't asked at once: it is left when nobody has any.</summary>
    [Fact]
    public void GooglesPlacesAreAskedFromTheBestOn()
    {
        using var game = new NetworkGame(Constants.Admob);
        var places = new GooglePlaces();
        // A plug-in of its own, which shares only the reports with the game. The game's manager
        // isn't initialized here.
        var google = new AdmobPlugin(game.Reports, places);
        google.Initialize();
        google.PreloadAds();
        AdsUnitDefine? ready = null;
        // Keeps the unit of the latest report, failed or not. It is used right after a "ready", so
        // it is the loaded one by then.
        game.Reports.onAdsLoadFinish.Add(report => ready = report.Unit);

        // Run comes first in each pair, as the parts are evaluated from left to right. TakeAsked
        // then tells who was asked in that time.
        Assert.Equal(("none, none", "1, 2"), (game.Run(25), places.TakeAsked()));
        Assert.Equal(("none", "3"), (game.Run(30), places.TakeAsked()));
        places.Full.Add(3);
        // Only place 3 is asked again while it is the one in turn, and not the better ones before
        // it.
        Assert.Equal(("ready", "3"), (game.Run(30), places.TakeAsked()));
        places.Full.Add(2);
        google.PlayAds(ready!);
        // Closing the ad starts over at the best place: 1 has none, 2 has one, and 3 isn't asked
        // although it is full.
        Assert.Equal(("left, over, none, ready", "1, 2"), (game.Run(1), places.TakeAsked()));
    }

    [Fact]
    public void GooglesOnlyPlaceNeedsNoList()
    {
        // The settings name a single ID and no list. Parsing must make a list of one of it, as the
        // plug-in would otherwise have no place to ask.
        var info = PluginsInfoManager.Parse("""{ "maxAdsInstancesForOnePlugin": 1, "m_Map": { "Admob": { "AndroidInterstitialID": "one" } } }""");
        Assert.Equal(["one"], Assert.IsType<AdmobConfigInfo>(info.m_Map[Constants.Admob]).AndroidInterstitialPlacements);
    }

    /// <summary>The time of the video begins when that of the picture is over.</summary>
    [Fact]
    public void AppLovinLoadsOneAfterTheOther()
    {
        using var game = new NetworkGame(Constants.AppLovin);
        game.Ads.Trouble = "There are none.";
        game.Manager.Initialize();
        game.Run(2);
        game.Ads.Trouble = null;
        // Counted from the start, the steps end at seconds 31, 33, 61 and 63. One ad is ready
        // between 31 and 33, the other between 61 and 63, so the two waits of about 30 seconds
        // don't run side by side.
        Assert.Equal(["", "ready", "", "ready"], [game.Run(29), game.Run(2), game.Run(28), game.Run(2)]);
    }
}
