using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Packer.Tree;

/// <summary>
/// Values that don't belong into the sources, such as addresses and secrets of servers, or the ids of a release at outside services. They stand beside
/// the content folder in "settings.local.json", by settings record, and are laid over the packaged ones:
/// <c>{ "ConfigurationController": { "API_Server_URL_Beta": "https://…" } }</c>
/// </summary>
internal sealed class LocalSettings
{
    private readonly JsonObject? _records;

    public LocalSettings(string contentFolder)
    {
        string file = Path.Combine(Path.GetDirectoryName(contentFolder)!, "settings.local.json");
        try
        {
            _records = File.Exists(file) ? JsonNode.Parse(File.ReadAllBytes(file))!.AsObject() : null;
        }
        catch (JsonException error)
        {
            throw new Mistake(file, (int)(error.LineNumber ?? 0) + 1, error.Message);
        }
    }

    /// <summary>Whether records lie in the folder.</summary>
    public static bool Concern(string folder) => folder is "Packaged" or "Packaged/Settings";

    public ContentFile LayOver(ContentFile file)
    {
        if (_records?[file.Name] is not JsonObject values)
        {
            return file;
        }

        var record = JsonNode.Parse(file.Bytes)!.AsObject();
        LayOver(record, values);
        return new ContentFile(file.Path, file.Name, Encoding.UTF8.GetBytes(record.ToJsonString()));
    }

    private static void LayOver(JsonObject record, JsonObject values)
    {
        foreach (var (name, value) in values)
        {
            if (value is JsonObject above && record[name] is JsonObject below)
            {
                LayOver(below, above);
            }
            else
            {
                record[name] = value?.DeepClone();
            }
        }
    }
}
