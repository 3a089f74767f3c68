using Velmora.AppShell.Ads;
using Velmora.ClientCore.Plugins;
using Velmora.Plugins.TestAds;

namespace Stage.Samples;

/// <summary>A test ad: videos and pictures by turns, the next one as soon as one is closed.</summary>
public sealed class TestAd : Sample
{
    private AD_Type kind = AD_Type.RewardVideo;

    public override string About => "A test ad: videos and pictures by turns, the next one as soon as one is closed";

    protected override void OnCreate() => Show();

    private void Show()
    {
        TestAdNetwork.Instance.Show(kind, Constants.Admob, new TestAdSteps(Closed: Show));
        kind = kind == AD_Type.RewardVideo ? AD_Type.Interstitial : AD_Type.RewardVideo;
    }
}
