using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using Ostrel.Hosting;
using Ostrel.Resources;
using Velmora.ClientCore.Files;

namespace Velmora.Plugins.Configuration;

/// <summary>Knows which outside services this build uses, and what each of them is told.</summary>
public sealed class PluginsInfoManager
{
    private const string Resource = "PluginsConfig";

    private static readonly PerGame<PluginsInfoManager> Slot = new(static () => new PluginsInfoManager());

    private static readonly JsonSerializerOptions Format = new() { IncludeFields = true };

    /// <summary>What the configuration can hold, in the order in which it is read.</summary>
    private static readonly (string Name, Type Record)[] Records =
    [
    ];

    private readonly PluginConfigInfo m_ConfigInfo = LoadPluginConfig();

    public static PluginsInfoManager Instance => Slot.Value;

    public int MaxAdsInstance => m_ConfigInfo.maxAdsInstancesForOnePlugin;

    /// <summary>An empty one when the build has none: then there are no outside services.</summary>
    /// <param name="autoDecrypt">False for a text that still stands in the clear.</param>
    public static PluginConfigInfo LoadPluginConfig(bool autoDecrypt = true)
    {
        if (PackagedResources.Load<TextAsset>(Resource) is not { } asset)
        {
            Log.Error($"{Resource} is missing: the game has no outside services.");
            return new PluginConfigInfo();
        }

        var document = JsonNode.Parse((autoDecrypt ? EncryptDecrypt.Decrypt(asset.Text) : asset.Text) ?? "{}")!;
        var info = new PluginConfigInfo
        {
            maxAdsInstancesForOnePlugin = int.Parse(document["maxAdsInstancesForOnePlugin"]!.ToString(), CultureInfo.InvariantCulture),
        };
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
