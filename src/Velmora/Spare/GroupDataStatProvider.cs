/*
 * Passes game events on to the statistics services of the group. Logins and purchases are turned
 * into JSON and, like launches, go out through TrackEvent, so a change there affects them all.
 */
using System.Text.Json;
using Velmora.ClientCore.Plugins;
using Velmora.Plugins.Groups;

namespace Velmora.Spare;

public sealed class GroupDataStatProvider : GroupServiceProvider<IDataStatProvider>
{
    /// <summary>
    /// Without IncludeFields the serializer would leave out public fields, and what the records
    /// keep in them would be missing from the events.
    /// </summary>
    private static readonly JsonSerializerOptions Format = new() { IncludeFields = true };

    public void TrackEvent(string eventId, long secondsInUTC, string info) =>
        m_AllService.ForEach(service => service.TrackEvent(eventId, secondsInUTC, info));

    public void TrackLogin(DataStatLogin login, long secondsInUTC) =>
        TrackEvent(Constants.kEventTypeLogin, secondsInUTC, JsonSerializer.Serialize(login, Format));

    public void TrackPurchase(DataStatPurchase purchase, long secondsInUTC) =>
        TrackEvent(Constants.kEventTypePurchase, secondsInUTC, JsonSerializer.Serialize(purchase, Format));

    public void TrackLaunch(long secondsInUTC) => TrackEvent(Constants.kEventTypeLaunch, secondsInUTC, "");

    /// <summary>Null when none of them knows this installation.</summary>
    public string? GetTrackeeID() => m_AllService.Select(static service => service.GetTrackeeID()).FirstOrDefault(static id => !string.IsNullOrEmpty(id));
}
