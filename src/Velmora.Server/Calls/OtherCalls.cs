using System.Text.Json;
using Google.Protobuf;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Server.Calls;

/// <summary>What serves the game itself: the time, the settings of whoever runs the server, and what the game reports.</summary>
internal sealed class OtherCalls(ServerContext context)
{
    /// <summary>So that years of play don't fill the disk.</summary>
    private const int EventsKept = 10_000;

    /// <summary>
    /// A game reports before it has a login, too: its first steps, and what it has kept while it was offline, which is no more than this. So nobody can
    /// fill the disk without one.
    /// </summary>
    private const int EarlyEventsKept = 4096;

    /// <summary>In bytes; the receipt of a purchase fits in.</summary>
    private const int LongestEvent = 1 << 17;

    /// <summary>The first reports take a fifth of it.</summary>
    private const int LongestEarlyEvent = 2048;

    public void AddTo(CallTable calls)
    {
        // Only for players who are logged in: so a game that does nothing else learns, too, that its player is elsewhere now.
        calls.Add<CHeartBeat, SHeartBeat>((_, _) => new SHeartBeat { Timestamp = (ulong)context.Now });
        calls.Add<CGetConfig, SGetConfig>(GetConfig);
        calls.AddForAll<CSendEvents, SSendEvents>(KeepEvents);
    }

    /// <summary>One setting by its name, or all of them.</summary>
    private SGetConfig GetConfig(CGetConfig request)
    {
        var settings = context.Files.Get<Dictionary<string, JsonElement>>("settings.json");
        Refusal.If(request.Route.Length > 0 && !settings.ContainsKey(request.Route), "there is no such setting");
        return new SGetConfig
        {
            Config = new ClientConfig { Json = request.Route.Length > 0 ? settings[request.Route].GetRawText() : JsonSerializer.Serialize(settings) },
        };
    }

    private SSendEvents KeepEvents(long? player, CSendEvents request)
    {
        if (player == null)
        {
            KeepEarlyEvents(request);
            return new SSendEvents();
        }

        foreach (var one in request.BiEvents.Where(static one => one.CalculateSize() <= LongestEvent))
        {
            context.Database.Write($"INSERT INTO events (came_at, type, event) VALUES ({context.Now}, {one.PayloadType}, {one.ToByteArray()})");
        }

        context.Database.Write($"DELETE FROM events WHERE number <= (SELECT max(number) FROM events) - {EventsKept}");
        return new SSendEvents();
    }

    private void KeepEarlyEvents(CSendEvents request)
    {
        foreach (var one in request.BiEvents.Take(EarlyEventsKept).Where(static one => one.CalculateSize() <= LongestEarlyEvent))
        {
            context.Database.Write($"INSERT INTO early_events (event) VALUES ({one.ToByteArray()})");
        }

        context.Database.Write($"DELETE FROM early_events WHERE number <= (SELECT max(number) FROM early_events) - {EarlyEventsKept}");
    }
}
