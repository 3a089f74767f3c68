/*
 * Replies with what the entries of calendar.json yield for the current UTC time.
 */
using Velmora.Server.Data;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Server.Calls;

/// <summary>Tells which timed activities there are.</summary>
internal sealed class ActivityCalls(ServerContext context)
{
    /// <summary>
    /// Since Get takes no player, this picks the overload that asks for no login.
    /// </summary>
    public void AddTo(CallTable calls) => calls.Add<CGetActivities, SGetActivities>(Get);

    private SGetActivities Get(CGetActivities request)
    {
        var reply = new SGetActivities();
        reply.Activities.AddRange(context.Files.Get<CalendarEntry[]>("calendar.json").SelectMany(entry => entry.GetActivities(context.UtcNow)));
        return reply;
    }
}
