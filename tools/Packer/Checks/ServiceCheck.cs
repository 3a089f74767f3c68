using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Packer.Tree;
using Velmora.Plugins.Configuration;

namespace Packer.Checks;

/// <summary>Reads the settings of the outside services as the game will, and looks for what it would pass over.</summary>
internal static class ServiceCheck
{
    /// <returns>What is wrong.</returns>
    public static IEnumerable<string> Check(ContentFile file)
    {
        if (file.Name != PluginsInfoManager.Resource)
        {
            return [];
        }

        string text = Encoding.UTF8.GetString(file.Bytes);
        try
        {
            return FindUnknown(text, PluginsInfoManager.Parse(text)).Select(name => Tell(FindLine(name), $"The game knows no '{name}' here."));
        }
        catch (JsonException error)
        {
            return [Tell(1, error.Message)];
        }

        string Tell(int line, string fault) => $"{file.Path}({line}): error: {fault}";

        int FindLine(string name) => text.AsSpan(0, text.IndexOf($"\"{name}\"", StringComparison.Ordinal)).Count('\n') + 1;
    }

    /// <summary>A service that is null is left out on purpose.</summary>
    private static IEnumerable<string> FindUnknown(string text, PluginConfigInfo info) =>
        from service in JsonNode.Parse(text)!["m_Map"] as JsonObject ?? []
        where service.Value != null
        from name in info.m_Map.TryGetValue(service.Key, out var record)
            ? service.Value.AsObject().Select(static member => member.Key).Where(name => record.GetType().GetField(name) == null)
            : [service.Key]
        select name;
}
