/*
 * Sends the game's events to Adjust through the client and keeps what Adjust answers in the saved
 * game. Initialize comes first, as it starts the client and hands it OnAttributed; TrackEvent then
 * swaps each event name for the token in the settings before sending. The client calls
 * OnAttributed when it learns how the player came, and that fills StorageCommon.
 */
using System.Globalization;
using System.Text.Json;
using System.Text.Json.Nodes;
using Ostrel.Hosting;
using Velmora.ClientCore.Plugins;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Plugins.Configuration;

namespace Velmora.Plugins.Attribution;

/// <summary>Finds out how players come to the game, and what the ways are worth. Whoever was invited gets the number of his host into his saved game.</summary>
public sealed class AdjustPlugin(AdjustConfigInfo settings, IAdjustClient client) : IDataStatProvider
{
    public override void Initialize()
    {
        m_PluginDefine = new PluginDefine(settings.appToken, Constants.Adjust, "1.0");
        client.Start(settings.appToken, static line => SDK.FormatDebug(line), OnAttributed);
    }

    public override void DisposePlugin(string pluginName) => m_PluginDefine = new();

    /// <summary>A "purchase" needs "price", "currency", "transactionId" and "isTest".</summary>
    public override void TrackEvent(string eventId, long secondsInUTC, string info)
    {
        // Empty for an event that the settings don't list; such an event is logged and dropped.
        string token = settings.GetValue(eventId);
        if (token.Length == 0)
        {
            Log.Error("config not contain the event : " + eventId);
            return;
        }

        try
        {
            // Flattens all values to text, so a price of 4.99 becomes "4.99" and a JSON null
            // becomes empty.
            var details = JsonNode.Parse(info)!.AsObject().ToDictionary(static detail => detail.Key, static detail => detail.Value?.ToString() ?? "");
            client.TrackEvent(new AdjustEvent(token, details) { Revenue = eventId == "purchase" ? GetRevenue(details) : null });
        }
        catch (Exception error) when (error is JsonException or InvalidOperationException or FormatException or KeyNotFoundException)
        {
            Log.Error($"adjust send event invalid json: {error.Message}");
        }
    }

    public override string GetTrackeeID() => client.Adid;

    public override string GetTrackerUrl(string name) => ConfigurationController.Instance.TrackerURL + settings.GetTrackerToken(name);

    /// <summary>Null when nothing was paid.</summary>
    private static AdjustRevenue? GetRevenue(Dictionary<string, string> details)
    {
        // Built before the test flag is read, so a test purchase without a price also throws, and
        // TrackEvent drops the whole event. The invariant culture reads "4.99" alike on every
        // device.
        var revenue = new AdjustRevenue(decimal.Parse(details["price"], CultureInfo.InvariantCulture), details["currency"], details["transactionId"]);
        return bool.Parse(details["isTest"]) ? null : revenue;
    }

    private static void OnAttributed(AdjustAttribution attribution)
    {
        SDK.FormatDebug("Attribution changed! " + attribution);
        if (StorageManager.Instance.TryGetStorage<StorageCommon>() is not { } common)
        {
            return;
        }

        // The first number stays for good, while a later invitation replaces the invite code.
        common.AdjustId = common.AdjustId.Length > 0 ? common.AdjustId : attribution.Adid;
        if (attribution is { TrackerName: "Invite", ClickLabel.Length: > 0 })
        {
            common.InviteCode = attribution.ClickLabel;
        }
    }
}
