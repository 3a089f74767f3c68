using System.Globalization;
using System.Security.Cryptography;
using System.Text.Json;
using System.Text.Json.Nodes;
using Ostrel.Hosting;
using Ostrel.Resources;
using Velmora.ClientCore.Files;
using Velmora.ClientCore.Plugins;

namespace Velmora.Plugins.Configuration;

/// <summary>Knows which outside services this build uses, and what each of them is told.</summary>
public sealed class PluginsInfoManager
{
    /// <summary>The packer enciphers it.</summary>
    public const string Resource = "PluginsConfig";

    private static readonly PerGame<PluginsInfoManager> Slot = new(static () => new PluginsInfoManager());

    private static readonly JsonSerializerOptions Format = new() { IncludeFields = true };

    /// <summary>What the configuration can hold, in the order in which it is read.</summary>
    private static readonly (string Name, Type Record)[] Records =
    [
        (Constants.Admob, typeof(AdmobConfigInfo)),
        (Constants.Adjust, typeof(AdjustConfigInfo)),
        (Constants.AdColony, typeof(AdColonyConfigInfo)),
        (Constants.Audience, typeof(AudienceConfigInfo)),
        (Constants.FireBase, typeof(FirebaseConfigInfo)),
        (Constants.FaceBook, typeof(FacebookConfigInfo)),
        (Constants.Chartboost, typeof(ChartboostConfigInfo)),
        (Constants.IronSource, typeof(IronSourceConfigInfo)),
        (Constants.OstrelAds, typeof(OstrelAdsConfigInfo)),
        (Constants.OneSignal, typeof(OneSignalConfigInfo)),
        (Constants.AppLovin, typeof(AppLovinConfigInfo)),
    ];

    private readonly PluginConfigInfo m_ConfigInfo = LoadPluginConfig();

    public static PluginsInfoManager Instance => Slot.Value;

    public int MaxAdsInstance => m_ConfigInfo.maxAdsInstancesForOnePlugin;

    /// <summary>An empty one when the build has none, or a damaged one: then there are no outside services.</summary>
    public static PluginConfigInfo LoadPluginConfig()
    {
        if (PackagedResources.Load<TextAsset>(Resource) is not { } asset)
        {
            Log.Error($"{Resource} is missing: the game has no outside services.");
            return new PluginConfigInfo();
        }

        try
        {
            return Parse(EncryptDecrypt.Decrypt(asset.Text) ?? "");
        }
        catch (Exception error) when (error is FormatException or CryptographicException or JsonException)
        {
            Log.Error($"{Resource} is damaged, and the game has no outside services: {error.Message}");
            return new PluginConfigInfo();
        }
    }

    /// <summary>What a service's entry holds; null for a service that the game doesn't know.</summary>
    public static Type? TryGetRecord(string service) => Array.Find(Records, known => known.Name == service).Record;

    /// <exception cref="JsonException">It is no configuration.</exception>
    public static PluginConfigInfo Parse(string json)
    {
        if (JsonNode.Parse(json) is not JsonObject document
            || !int.TryParse(document["maxAdsInstancesForOnePlugin"]?.ToString(), CultureInfo.InvariantCulture, out int count))
        {
            throw new JsonException("It lacks the number 'maxAdsInstancesForOnePlugin'.");
        }

        var info = new PluginConfigInfo { maxAdsInstancesForOnePlugin = count };
        foreach (var (name, record) in Records)
        {
            if (document["m_Map"] is JsonObject map && map[name] is { } entry)
            {
                info.m_Map.Add(name, (PluginsInfoBase)entry.Deserialize(record, Format)!);
            }
        }

        return info;
    }

    public bool UsePlugin(string pluginName) => m_ConfigInfo.m_Map.ContainsKey(pluginName);

    /// <summary>Null when it isn't configured.</summary>
    public T? GetPluginConfig<T>(string pluginName)
        where T : PluginsInfoBase => m_ConfigInfo.m_Map.GetValueOrDefault(pluginName) as T;
}
