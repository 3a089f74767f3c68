using Velmora.ClientCore.Plugins;

namespace Velmora.Plugins.Networks.Admob;

/// <summary>What the game uses of Google Mobile Ads.</summary>
public interface IAdmobClient
{
    void Initialize(string appId);

    /// <param name="kind">There are many pictures, and one video for the whole game.</param>
    IAdmobAd GetAd(AD_Type kind, string unitId, NetworkListener<AdmobEvent> listener);
}
