using Velmora.ClientCore.Plugins;

namespace Velmora.Tests.Plugins;

/// <summary>What each ad network reports. All of them hear of the same events; what they make of them differs.</summary>
public sealed class NetworkTests
{
    /// <param name="network">Whose ad is shown.</param>
    /// <param name="kind">Picture or video.</param>
    /// <param name="whole">Told of an ad that is seen to its end,</param>
    /// <param name="early">of one that is closed before that,</param>
    /// <param name="unshown">and of one that can't be shown.</param>
    [Theory]
    [InlineData(Constants.Admob, AD_Type.Interstitial, "left, over", "left, over", "left, over")]
    [InlineData(Constants.Admob, AD_Type.RewardVideo, "reward, over", "left, over", "left, over")]
    [InlineData(Constants.Audience, AD_Type.Interstitial, "over", "over", "over")]
    [InlineData(Constants.Audience, AD_Type.RewardVideo, "reward", "reward", "left")]
    [InlineData(Constants.AdColony, AD_Type.Interstitial, "over", "over", "over")]
    [InlineData(Constants.Chartboost, AD_Type.Interstitial, "over", "over", "over")]
    [InlineData(Constants.Chartboost, AD_Type.RewardVideo, "reward", "left", "left")]
    [InlineData(Constants.IronSource, AD_Type.Interstitial, "reward, over", "reward, over", "error 5")]
    [InlineData(Constants.IronSource, AD_Type.RewardVideo, "reward", "left", "error 5")]
    [InlineData(Constants.AppLovin, AD_Type.Interstitial, "over", "over", "over")]
    [InlineData(Constants.AppLovin, AD_Type.RewardVideo, "reward, left", "left", "left")]
    [InlineData(Constants.OstrelAds, AD_Type.Interstitial, "over, reward", "over, reward", "error 5")]
    [InlineData(Constants.OstrelAds, AD_Type.RewardVideo, "over, reward", "over, left", "error 5")]
    public void AnAdIsLoadedAndShownAgainAndAgain(string network, AD_Type kind, string whole, string early, string unshown)
    {
        using var game = new NetworkGame(network);
        game.Start();
        string[] told = [.. new[] { Watch, Leave, (Action)Miss }.Select(end =>
        {
            game.Run(61);
            game.Play(kind);
            end();
            return game.TakeLog();
        })];
        Assert.Equal([whole, early, unshown], told);

        void Watch()
        {
            game.Ads.Screen!.Shown?.Invoke();
            if (kind == AD_Type.RewardVideo)
            {
                game.Ads.Screen.Rewarded?.Invoke();
            }

            game.Ads.Screen.Closed?.Invoke();
        }

        void Leave()
        {
            game.Ads.Screen!.Shown?.Invoke();
            game.Ads.Screen.Closed?.Invoke();
        }

        void Miss() => game.Ads.Screen!.Failed?.Invoke("the test wants it");
    }

    [Theory]
    [InlineData(Constants.Admob, "none, none, none, none", "ready, ready")]
    [InlineData(Constants.Audience, "none, none", "ready, ready")]
    [InlineData(Constants.AdColony, "", "")]
    [InlineData(Constants.Chartboost, "", "ready, ready")]
    [InlineData(Constants.IronSource, "", "ready")]
    [InlineData(Constants.AppLovin, "none, none", "ready, ready")]
    [InlineData(Constants.OstrelAds, "", "ready, ready")]
    public void ANetworkWithoutAdsIsAskedAgainAfterAWhile(string network, string first, string later)
    {
        using var game = new NetworkGame(network);
        game.Ads.Trouble = "there are none";
        game.Start();
        Assert.Equal(first, game.Run(25));
        game.Ads.Trouble = null;
        Assert.Equal(later, game.Run(61));
    }

    [Theory]
    [InlineData(Constants.Admob)]
    [InlineData(Constants.Audience)]
    [InlineData(Constants.Chartboost)]
    [InlineData(Constants.AppLovin)]
    public void NothingIsLoadedAgainWithoutANetwork(string network)
    {
        using var game = new NetworkGame(network);
        game.Ads.Trouble = "there are none";
        game.Start();
        game.Run(1);
        game.HasNetwork = false;
        game.Ads.Trouble = null;
        Assert.Equal("", game.Run(100));
        game.HasNetwork = true;
        Assert.Contains("ready", game.Run(61), StringComparison.Ordinal);
    }

    /// <summary>Whoever has asked for an ad waits for its end, so he must hear that there is none.</summary>
    [Theory]
    [InlineData(Constants.Admob, "error 7")]
    [InlineData(Constants.Audience, "error 14")]
    [InlineData(Constants.AdColony, "error 7")]
    [InlineData(Constants.Chartboost, "error 14")]
    [InlineData(Constants.IronSource, "error 14")]
    [InlineData(Constants.AppLovin, "error 14")]
    [InlineData(Constants.OstrelAds, "error 7")]
    public void AnAdThatIsGoneEndsAtOnce(string network, string told)
    {
        using var game = new NetworkGame(network);
        game.Start();
        game.Network.PlayAds(new AdsUnitDefine { m_PluginName = network, m_Type = AD_Type.Interstitial });
        Assert.Equal(told, game.TakeLog());
    }

    [Fact]
    public void GooglesPicturesAreAskedForFromTheBestPlaceOn()
    {
        var places = new GooglePlaces("dear", "fair", "cheap");
        using var game = new NetworkGame(Constants.Admob, places);
        game.Start();

        // The last place is never asked at once: it is the one that is left when there are no ads anywhere.
        Assert.Equal(("none, none", "dear, fair"), (game.Run(25), places.TakeAsked()));
        Assert.Equal(("none", "cheap"), (game.Run(30), places.TakeAsked()));
        places.Empty.Remove("cheap");
        Assert.Equal(("ready", "cheap"), (game.Run(30), places.TakeAsked()));
        places.Empty.Remove("fair");
        game.Play(AD_Type.Interstitial);
        Assert.Equal(("left, over, none, ready", "dear, fair"), (game.Run(1), places.TakeAsked()));
    }

    /// <summary>Its picture comes first, and only then the time of the video begins.</summary>
    [Fact]
    public void AppLovinLoadsOneAfterTheOther()
    {
        using var game = new NetworkGame(Constants.AppLovin);
        game.Ads.Trouble = "there are none";
        game.Start();
        game.Run(1);
        game.Ads.Trouble = null;
        Assert.Equal(["", "ready", "", "ready"], [game.Run(28), game.Run(2), game.Run(28), game.Run(2)]);
    }
}
