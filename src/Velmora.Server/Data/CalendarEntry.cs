using System.Globalization;
using System.Text.Json;
using Velmora.Server.Calls;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Server.Data;

/// <summary>A timed activity that comes again and again; the file "calendar.json" holds several.</summary>
/// <param name="Name">Its runs are called "name-0", "name-1", …</param>
/// <param name="Type">As the game knows it, such as "OPS_EVENT_TYPE_WIN_STREAK".</param>
/// <param name="First">When the first run begins.</param>
/// <param name="EveryDays">From the begin of a run to that of the next one.</param>
/// <param name="Days">How long a run lasts.</param>
/// <param name="Config">Its rules; what they leave out stands in the game's tables.</param>
/// <param name="EndedEarly">The runs that shall be over at once.</param>
internal sealed record CalendarEntry(
    string Name, string Type, DateTime First, double EveryDays, double Days, JsonElement Config, string[]? EndedEarly = null)
{
    /// <summary>The run that goes on or comes next; before it the last one, since some players have not heard of its end.</summary>
    public IEnumerable<Activity> GetActivities(DateTime now)
    {
        int next = Math.Max(0, (int)Math.Floor(((now - First).TotalDays - Days) / EveryDays) + 1);
        for (int number = Math.Max(0, next - 1); number <= next; number++)
        {
            var start = First.AddDays(number * EveryDays);
            ulong end = (ulong)ServerContext.ToMilliseconds(start.AddDays(Days));
            string id = $"{Name}-{number.ToString(CultureInfo.InvariantCulture)}";
            yield return new Activity
            {
                ActivityId = id,
                ActivityType = Type,
                StartTime = (ulong)ServerContext.ToMilliseconds(start),
                EndTime = end,
                RewardEndTime = end,
                ManualEnd = EndedEarly?.Contains(id) == true,
                Config = $$"""{"activityconfig":[{{Config.GetRawText()}}]}""",
            };
        }
    }
}
