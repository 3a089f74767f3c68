using System.Globalization;
using System.Text.Json;
using Ostrel.Hosting;
using Velmora.ClientCore.Config;

namespace Velmora.Events.Activities;

/// <summary>The configuration of an activity: the first element of the array "activityconfig" of its text.</summary>
internal sealed class ActivityConfigText
{
    private readonly JsonElement _members;

    private ActivityConfigText(JsonElement members) => _members = members;

    /// <summary>Null, and a line in the log, when there is none that can be read.</summary>
    public static T? TryRead<T>(string? text, Func<ActivityConfigText, T> read)
        where T : class
    {
        if (string.IsNullOrEmpty(text))
        {
            return null;
        }

        try
        {
            using var document = JsonDocument.Parse(text);
            if (document.RootElement.TryGetProperty("activityconfig", out var list) && list.GetArrayLength() > 0)
            {
                return read(new ActivityConfigText(list[0]));
            }

            Log.Warning("An activity came without a configuration.");
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException or FormatException or OverflowException)
        {
            Log.Warning($"The configuration of an activity can't be read: {error.Message}");
        }

        return null;
    }

    /// <summary>A number, which may also be written as a text; 0 when it is missing.</summary>
    public int GetNumber(string name) => TryGet(name) is { } value ? int.Parse(value.ToString(), CultureInfo.InvariantCulture) : 0;

    /// <summary>Rows as a table has them; null when they are missing.</summary>
    public List<T>? GetRows<T>(string name)
        where T : TableBase, new() => TryGet(name) is { } rows ? TableManager.DeSerialize<T>(rows.GetRawText()) : null;

    private JsonElement? TryGet(string name) =>
        _members.TryGetProperty(name, out var value) && value.ValueKind != JsonValueKind.Null ? value : null;
}
