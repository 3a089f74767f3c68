using Ostrel.Preferences;

namespace Velmora.Events.Activities;

/// <summary>The activities that the server ended by hand and that have been dealt with, each behind a blank.</summary>
internal static class HandledIds
{
    public static bool Contains(string key, string id) =>
        PreferenceStore.GetText(key, "").Split(' ', StringSplitOptions.RemoveEmptyEntries).Contains(id);

    public static void Add(string key, string id) => PreferenceStore.Set(key, $"{PreferenceStore.GetText(key, "")} {id}");
}
