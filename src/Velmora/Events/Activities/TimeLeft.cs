using Ostrel.UI;
using Velmora.ClientCore.Utilities;

namespace Velmora.Events.Activities;

/// <summary>Tells on a label how long an event still goes on.</summary>
internal sealed class TimeLeft(Label label)
{
    private long shown = -1;

    /// <summary>To be called in every frame; the text changes once a second.</summary>
    /// <returns>Whether the event is over.</returns>
    public bool ShowUntil(DateTime end)
    {
        long seconds = Math.Max(CommonUtil.DateTime2Seconds(end) - CommonUtil.ServerTimeSecond(), 0);
        if (seconds != shown)
        {
            shown = seconds;

            // An event that the server has not named yet has no end.
            label.Text = end == DateTime.MaxValue ? "" : CommonUtil.CountDown(end, out _);
        }

        return seconds < 1;
    }
}
