using System.Text.Json;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;
using Ostrel.Hosting;
using Ostrel.Resources;

namespace Velmora.ClientCore.Settings;

/// <summary>Reads the settings records that come with the game. A build can lay the values of "settings.local.json" over them.</summary>
public static class SettingsRecord
{
    private static readonly JsonSerializerOptions Format = new()
    {
        IncludeFields = true,
        IgnoreReadOnlyProperties = true,
        Converters = { new JsonStringEnumConverter() },
    };

    /// <summary>Learns how a record is read, which takes long for the first one. Any thread may do that while nothing else is ready.</summary>
    public static void Learn<T>() => JsonSerializer.Deserialize<T>("{}", Format);

    /// <summary>Whether a value can be read as what the record holds there.</summary>
    public static bool Fits(JsonNode? value, Type type)
    {
        try
        {
            value.Deserialize(type, Format);
            return true;
        }
        catch (JsonException)
        {
            return false;
        }
    }

    /// <summary>The record at a packaged path; one with its default values when it is missing or can't be read.</summary>
    public static T Load<T>(string path)
        where T : new()
    {
        try
        {
            return PackagedResources.Load<TextAsset>(path) is { } asset ? JsonSerializer.Deserialize<T>(asset.Text, Format) ?? new T() : new T();
        }
        catch (JsonException error)
        {
            Log.Error($"{path}: {error.Message}");
            return new T();
        }
    }
}
