using Velmora.ClientCore.Utilities;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Events.Activities;

/// <summary>A timed activity as the server describes it. Its cached text has these members in this order.</summary>
public sealed class ActivityServerConfig
{
    public string ActivityId { get; set; } = "";

    public string ActivityType { get; set; } = "";

    /// <summary>Milliseconds since 1970, as are the other times.</summary>
    public ulong StartTime { get; set; }

    public ulong EndTime { get; set; }

    public ulong RewardEndTime { get; set; }

    /// <summary>Whether the server has ended it early.</summary>
    public bool ManualEnd { get; set; }

    /// <summary>A text of its own, see <see cref="ActivityConfigText"/>.</summary>
    public string? Config { get; set; }

    internal DateTime Start => CommonUtil.Millisecond2Datetime(StartTime);

    internal DateTime End => CommonUtil.Millisecond2Datetime(EndTime);

    internal bool HasEnded => EndTime <= (ulong)Math.Max(CommonUtil.ServerTimeMillsecond(), 0);

    internal static ActivityServerConfig From(Activity activity) => new()
    {
        ActivityId = activity.ActivityId,
        ActivityType = activity.ActivityType,
        StartTime = activity.StartTime,
        EndTime = activity.EndTime,
        RewardEndTime = activity.RewardEndTime,
        ManualEnd = activity.ManualEnd,
        Config = activity.Config,
    };
}
