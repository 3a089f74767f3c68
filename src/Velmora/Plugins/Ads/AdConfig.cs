using System.Text.Json;
using Ostrel.Hosting;
using Velmora.ClientCore.Plugins;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Utilities;
using Velmora.Plugins.Configuration;

namespace Velmora.Plugins.Ads;

/// <summary>Each ad network's share of the ads. The server can change it; what it said last is stored.</summary>
public sealed class AdConfig : Manager<AdConfig>
{
    public const string AdGlobalKey = "ad/global";
    public const string InterstitialKey = "ad/globalinterstitial";

    /// <summary>In the order in which they stand in a table at first.</summary>
    private static readonly string[] Networks =
    [
        Constants.Admob, Constants.Chartboost, Constants.IronSource, Constants.OstrelAds, Constants.AdColony, Constants.Audience, Constants.AppLovin,
    ];

    /// <summary>Of the videos. Whoever has no share doesn't stand in it.</summary>
    public OrderedDictionary<string, int> AdWeight { get; private set; } = [];

    public OrderedDictionary<string, int> InterstitialWeight { get; private set; } = [];

    public int GetAdWeightByPluginName(string name) => AdWeight.GetValueOrDefault(name);

    public int GetInterstitialWeightByPluginName(string name) => InterstitialWeight.GetValueOrDefault(name);

    /// <summary>The shares of all networks in one kind of ads.</summary>
    public OrderedDictionary<string, int> GetWeights(AD_Type kind) => kind switch
    {
        AD_Type.Interstitial => InterstitialWeight,
        AD_Type.RewardVideo => AdWeight,
        _ => [],
    };

    /// <summary>Takes the shares of the videos from the server. A table in which nobody has one is passed over.</summary>
    public void UpdateAdConfig(IEnumerable<KeyValuePair<string, int>> newConfig)
    {
        if (WithShare(newConfig) is { Count: > 0 } weights)
        {
            AdWeight = weights;
            SyncAdConfig();
        }
    }

    public void UpdateInterstitialConfig(IEnumerable<KeyValuePair<string, int>> newConfig)
    {
        if (WithShare(newConfig) is { Count: > 0 } weights)
        {
            InterstitialWeight = weights;
            SyncAdConfig();
        }
    }

    protected override void InitImmediately()
    {
        AdWeight = Read(AdGlobalKey, static info => info.adsWeight);
        InterstitialWeight = Read(InterstitialKey, static info => info.interstitialWeight);
        SyncAdConfig();
    }

    private static OrderedDictionary<string, int> WithShare(IEnumerable<KeyValuePair<string, int>> weights) =>
        new(weights.Where(static one => one.Value > 0));

    private static OrderedDictionary<string, int> Read(string key, Func<AdsPluginInfoBase, int> configured)
    {
        string stored = Utils.ReadFromLocal(key, "");
        try
        {
            if (stored.Length > 0 && JsonSerializer.Deserialize<OrderedDictionary<string, int>>(stored) is { } weights)
            {
                return WithShare(weights);
            }
        }
        catch (JsonException error)
        {
            Log.Error($"The stored shares of the ad networks are damaged: {error.Message}");
        }

        return WithShare(Networks
            .Where(PluginsInfoManager.Instance.UsePlugin)
            .Select(name => KeyValuePair.Create(name, configured(PluginsInfoManager.Instance.GetPluginConfig<AdsPluginInfoBase>(name)!))));
    }

    private void SyncAdConfig()
    {
        Utils.SaveToLocal(AdGlobalKey, JsonSerializer.Serialize(AdWeight));
        Utils.SaveToLocal(InterstitialKey, JsonSerializer.Serialize(InterstitialWeight));
    }
}
