using System.Text.Json;
using Ostrel.Resources;
using Velmora.AppShell.Positions;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Analytics;

/// <summary>
/// What becomes of each position: it comes with the game as "reports". What the player does again and again stands under "events", the steps of his
/// first hours under "steps", and why his goods change under "itemChanges".
/// </summary>
internal sealed class ReportTable
{
    private const string ReasonPrefix = "ITEM_CHANGE_REASON_";

    private readonly JsonElement table = JsonSerializer.Deserialize<JsonElement>(
        PackagedResources.Load<TextAsset>("reports")?.Text ?? throw new FileNotFoundException("The table of reports is missing."));

    private readonly Dictionary<TessalyPos, EventRow?> events = [];
    private readonly Dictionary<TessalyPos, ItemChangeRow?> itemChanges = [];

    /// <summary>Null for a position of which nobody needs to hear.</summary>
    public EventRow? TryGetEvent(TessalyPos pos)
    {
        if (!events.TryGetValue(pos, out var row))
        {
            string name = pos.ToString();
            row = TryFind("steps", name) is { } step ? ReadEvent(step, GetText(step, "step") is { Length: > 0 } other ? other : name)
                : TryFind("events", name) is { } entry ? ReadEvent(entry, null)
                : null;
            events.Add(pos, row);
        }

        return row;
    }

    public ItemChangeRow? TryGetItemChange(TessalyPos pos)
    {
        if (!itemChanges.TryGetValue(pos, out var row))
        {
            row = TryFind("itemChanges", pos.ToString()) is { } entry ? new ItemChangeRow(
                Read<BiEventDecoration.Types.ItemChangeReason>(GetText(entry, "reason").Replace(ReasonPrefix, "", StringComparison.Ordinal)),
                GetText(entry, "data"),
                GetText(entry, "extra_data"),
                GetText(entry, "data2")) : null;
            itemChanges.Add(pos, row);
        }

        return row;
    }

    private static EventRow ReadEvent(JsonElement row, string? step) => new(
        Read<BiEventDecoration.Types.GameEventType>(GetText(row, "event")),
        step,
        row.TryGetProperty("needs", out var needs) ? needs.GetInt32() : 0,
        GetText(row, "data1"),
        GetText(row, "data2"),
        GetText(row, "status"),
        GetText(row, "duration"),
        GetText(row, "auto"));

    /// <summary>The table has the names that the server knows, such as "GAME_EVENT_START_GAME".</summary>
    private static T Read<T>(string name)
        where T : struct, Enum => Enum.Parse<T>(name.Replace("_", "", StringComparison.Ordinal), ignoreCase: true);

    private static string GetText(JsonElement row, string name) => row.TryGetProperty(name, out var value) ? value.GetString()! : "";

    private JsonElement? TryFind(string part, string name) => table.GetProperty(part).TryGetProperty(name, out var row) ? row : null;
}
