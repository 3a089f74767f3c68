using Ostrel.Preferences;

namespace Velmora.Events.Activities;

/// <summary>Finds the activity that counts among those of one type.</summary>
internal static class ActivityChoice
{
    /// <summary>The first one that is not over, else the last one; null when there is none.</summary>
    /// <param name="configs">All of that type, as the server lists them.</param>
    /// <param name="handledKey">The preference that names those which <paramref name="endByHand"/> has heard of.</param>
    /// <param name="endByHand">Hears once of each activity that the server has ended early. It is no longer chosen.</param>
    public static ActivityServerConfig? Choose(List<ActivityServerConfig> configs, string handledKey, Action<string> endByHand)
    {
        foreach (string ended in configs.Where(config => config.ManualEnd).Select(config => config.ActivityId))
        {
            // Each id stands behind a blank.
            string handled = PreferenceStore.GetText(handledKey);
            if (!handled.Split(' ').Contains(ended))
            {
                endByHand(ended);
                PreferenceStore.Set(handledKey, $"{handled} {ended}");
            }
        }

        var open = configs.FindAll(config => !config.ManualEnd);
        return open.Find(config => !config.HasEnded) ?? open.LastOrDefault();
    }
}
