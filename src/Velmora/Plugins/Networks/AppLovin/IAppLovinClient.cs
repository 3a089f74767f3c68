namespace Velmora.Plugins.Networks.AppLovin;

/// <summary>What the game uses of AppLovin. A zone is a place for ads; without one, any place will do.</summary>
public interface IAppLovinClient
{
    bool IsRewardedAdReady { get; }

    void InitializeSdk();

    void SetTestAdsEnabled(string isOn);

    /// <summary>Gives the scene object to which the client tells its events from now on.</summary>
    void SetAdListener(AppLovinListener listener);

    void PreloadInterstitial(string zone);

    void LoadRewardedAd(string zone);

    bool HasPreloadedInterstitial(string zone = "");

    void ShowInterstitial(string zone);

    void ShowRewardedAd(string zone);

    void ShowBanner(float x, float y);
}
