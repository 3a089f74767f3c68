using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Velmora.ClientCore.Settings;

namespace Packer.Tree;

/// <summary>
/// Values that don't belong into the sources, such as addresses and secrets of servers, or the ids of a release at outside services. They stand beside
/// the content folder in "settings.local.json", by settings record, and are laid over the packaged ones:
/// <c>{ "ConfigurationController": { "API_Server_URL_Beta": "https://…" } }</c>
/// </summary>
internal sealed class LocalSettings
{
    private readonly ContentFile? _file;
    private readonly JsonObject _records = [];
    private readonly HashSet<string> _used = [];

    /// <param name="contentFolder">The one beside which they stand.</param>
    /// <param name="isForPlayers">Leaves out what only tries something out.</param>
    public LocalSettings(string contentFolder, bool isForPlayers)
    {
        string path = Path.Combine(Path.GetDirectoryName(contentFolder)!, "settings.local.json");
        if (!File.Exists(path))
        {
            return;
        }

        _file = new ContentFile(path, "settings.local", File.ReadAllBytes(path));
        try
        {
            _records = JsonNode.Parse(_file.Bytes) as JsonObject ?? throw new Mistake(path, 1, "Here settings should stand: { … }.");
        }
        catch (JsonException error)
        {
            throw new Mistake(path, (int)(error.LineNumber ?? 0) + 1, error.Message);
        }

        if (isForPlayers && _records[nameof(ConfigurationController)] is JsonObject own)
        {
            foreach (string trial in own.Select(static value => value.Key).Where(IsTrial).ToArray())
            {
                own.Remove(trial);
            }
        }
    }

    /// <summary>The names of all that is laid over.</summary>
    public IEnumerable<string> Names =>
        from record in _records
        from value in record.Value as JsonObject ?? []
        select $"{record.Key}.{value.Key}";

    /// <summary>Whether records lie in the folder.</summary>
    public static bool Concern(string folder) => folder is "Packaged" or "Packaged/Settings";

    public ContentFile LayOver(ContentFile file)
    {
        if (_records[file.Name] is not JsonObject values)
        {
            return file;
        }

        _used.Add(file.Name);
        var record = JsonNode.Parse(file.Bytes)!.AsObject();
        LayOver(record, values);
        return file with { Bytes = Encoding.UTF8.GetBytes(record.ToJsonString()), Local = _file };
    }

    /// <exception cref="Mistake">Something is laid over a record that doesn't exist.</exception>
    public void RefuseUnknown()
    {
        if (_records.Select(static record => record.Key).FirstOrDefault(name => !_used.Contains(name)) is { } unknown)
        {
            throw new Mistake(_file!.Path, _file.FindLine(unknown), $"There are no settings '{unknown}'.");
        }
    }

    private static bool IsTrial(string name) =>
        name is nameof(ConfigurationController.hideGuide) or nameof(ConfigurationController.InvitedBy) || name.StartsWith("Test", StringComparison.Ordinal);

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
