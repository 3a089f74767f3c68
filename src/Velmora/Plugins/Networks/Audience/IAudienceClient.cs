using Velmora.ClientCore.Plugins;

namespace Velmora.Plugins.Networks.Audience;

/// <summary>What the game uses of Audience Network. It needs no start.</summary>
public interface IAudienceClient
{
    IAudienceAd CreateAd(AD_Type kind, string placement, AudienceListener listener);
}
