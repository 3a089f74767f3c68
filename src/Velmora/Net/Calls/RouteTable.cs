/*
 * Turns the name of a request into the path, method and waiting time with which it is sent. The
 * constructor parses the packaged table once, and TryFind looks up one entry in it per call.
 * Malformed or missing JSON is logged and leaves the table null, so that later look-ups return
 * null with a fault instead of throwing.
 */
using System.Globalization;
using System.Text.Json;
using Ostrel.Hosting;
using Ostrel.Resources;
using Velmora.ClientCore.Settings;

namespace Velmora.Net.Calls;

/// <summary>Where each call goes, by the name of its request. It comes with the game as "mapping".</summary>
internal sealed class RouteTable
{
    private readonly JsonElement? routes;

    public RouteTable()
    {
        try
        {
            routes = JsonSerializer.Deserialize<JsonElement>(PackagedResources.Load<TextAsset>("mapping")?.Text ?? "");
        }
        catch (JsonException error)
        {
            Log.Error($"The table of the server's calls can't be read: {error.Message}");
        }
    }

    /// <summary>The route; null with a fault when there is none.</summary>
    public Route? TryFind(string request, out string fault)
    {
        // Holds for a table that is null or no object, and for an entry that can't be read; only
        // an unknown name replaces it.
        fault = "api mapping json parse error";
        if (routes is not { ValueKind: JsonValueKind.Object } table)
        {
            return null;
        }

        if (!table.TryGetProperty(request, out var entry))
        {
            fault = "api mapping dosen't contain the " + request;
            return null;
        }

        try
        {
            // ToString lets the table say 30 or "30" alike; 2.5 ends as a FormatException below.
            int seconds = entry.TryGetProperty("timeout", out var timeout)
                ? int.Parse(timeout.ToString(), CultureInfo.InvariantCulture)
                : ConfigurationController.Instance.APIServerTimeout;
            return new Route(entry.GetProperty("method").GetString()!, entry.GetProperty("uri").GetString()!, TimeSpan.FromSeconds(seconds));
        }
        catch (Exception error) when (error is KeyNotFoundException or InvalidOperationException or FormatException or OverflowException)
        {
            Log.Error($"The route of {request} can't be read: {error.Message}");
            return null;
        }
    }
}
