/*
 * Compares the names and values in settings files with the public members of the classes that
 * receive them. Check chooses by the file's name: the file of the outside services goes to
 * CheckServices, which looks up a record class for each service, and a file in Folder goes to the
 * class of the same name. Both ways end in CheckValues, and Tell decides which file to name.
 * Unreadable JSON is caught in Check and told for the first line.
 */
using System.Text;
using System.Text.Json;
using System.Text.Json.Nodes;
using Packer.Tree;
using Velmora.ClientCore.Settings;
using Velmora.Plugins.Configuration;

namespace Packer.Checks;

/// <summary>Reads settings, also those of the outside services, as the game will, and looks for what it would pass over.</summary>
internal static class SettingsCheck
{
    public const string Folder = "Packaged/Settings";

    /// <returns>What is wrong.</returns>
    public static IEnumerable<string> Check(ContentFolder folder, ContentFile file)
    {
        try
        {
            // The services are recognised by name in whatever folder they lie; other files outside
            // Folder, or without a class of their name, are passed over.
            return file.Name == PluginsInfoManager.Resource ? CheckServices(file)
                : folder.Path == Folder && typeof(SettingsRecord).Assembly.GetTypes().FirstOrDefault(type => type.Name == file.Name) is { } record
                    ? CheckValues(file, JsonNode.Parse(file.Bytes), record)
                : [];
        }
        catch (JsonException error)
        {
            return [$"{file.Path}(1): error: {error.Message}"];
        }
    }

    /// <summary>A service that is null is left out on purpose.</summary>
    private static IEnumerable<string> CheckServices(ContentFile file)
    {
        var settings = JsonNode.Parse(file.Bytes)!.AsObject();
        string[] faults =
        [
            .. from setting in settings
               where typeof(PluginConfigInfo).GetField(setting.Key) == null
               select Tell(file, setting.Key, $"The game knows no '{setting.Key}' here."),
            .. from service in settings["m_Map"] as JsonObject ?? []
               where service.Value != null
               from fault in PluginsInfoManager.TryGetRecord(service.Key) is { } record
                   ? CheckValues(file, service.Value, record)
                   : [Tell(file, service.Key, $"The game knows no '{service.Key}' here.")]
               select fault,
        ];
        // The real parser runs when nothing was found, and its result is dropped: it is called for
        // the JsonException it may throw, which Check turns into a mistake.
        if (faults.Length == 0)
        {
            PluginsInfoManager.Parse(Encoding.UTF8.GetString(file.Bytes));
        }

        return faults;
    }

    /// <summary>
    /// The source of the query is evaluated at the call, so the exception for anything but an
    /// object is thrown inside the try of Check, although the rest runs later. A name counts as
    /// known if it is a public field or a property with a public setter.
    /// </summary>
    private static IEnumerable<string> CheckValues(ContentFile file, JsonNode? values, Type record) =>
        from value in values as JsonObject ?? throw new JsonException("Here settings should stand: { … }.")
        let type = record.GetField(value.Key)?.FieldType ?? (record.GetProperty(value.Key) is { SetMethod.IsPublic: true } property ? property.PropertyType : null)
        let fault = type == null ? $"The game knows no '{value.Key}' here."
            : SettingsRecord.Fits(value.Value, type) ? null
            : $"'{value.Key}' should be {TableCheck.Describe(type)}."
        where fault != null
        select Tell(file, value.Key, fault);

    /// <summary>What lies over the record holds, and so it is to blame.</summary>
    private static string Tell(ContentFile file, string name, string fault)
    {
        // The quoted name is searched for in the whole text of the local file.
        var guilty = file.Local is { } local && Encoding.UTF8.GetString(local.Bytes).Contains($"\"{name}\"", StringComparison.Ordinal) ? local : file;
        return $"{guilty.Path}({guilty.FindLine(name)}): error: {fault}";
    }
}
