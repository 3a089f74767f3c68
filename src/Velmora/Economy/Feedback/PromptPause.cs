using System.Globalization;
using Ostrel.Preferences;
using Velmora.AppShell.Windows;

namespace Velmora.Economy.Feedback;

/// <summary>Remembers when a prompt was shown last, so that it leaves the player in peace for some hours.</summary>
internal static class PromptPause
{
    private const string LongAgo = "0";

    /// <summary>Notes a showing long ago where there was none yet.</summary>
    /// <returns>Whether there was none.</returns>
    public static bool TryBegin(string key)
    {
        if (PreferenceStore.GetText(key, "").Length > 0)
        {
            return false;
        }

        PreferenceStore.Set(key, LongAgo);
        return true;
    }

    public static bool IsOver(string key, int hours)
    {
        // Once, times were written in other units.
        if (PreferenceStore.GetText(key, "").Length > Popupbase.TimeStampLengthValve)
        {
            PreferenceStore.Set(key, LongAgo);
        }

        long last = long.TryParse(PreferenceStore.GetText(key, LongAgo), CultureInfo.InvariantCulture, out long seconds) ? seconds : 0;
        return Popupbase.GetTimestamp() - last > (long)hours * Popupbase.OneHourSeconds;
    }
}
