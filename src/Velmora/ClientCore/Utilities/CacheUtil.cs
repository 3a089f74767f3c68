/*
 * Forwards each call straight to PreferenceStore and keeps nothing itself, so its keys share one
 * space with direct users of that store, such as the "RunOnce" mark that StorageManager sets.
 */
using Ostrel.Preferences;

namespace Velmora.ClientCore.Utilities;

/// <summary>The player's preferences under the names that the game uses.</summary>
public static class CacheUtil
{
    public static bool HasKey(string key) => PreferenceStore.Has(key);

    public static int GetInt(string key, int defaultValue) => PreferenceStore.GetInt(key, defaultValue);

    public static float GetFloat(string key, float defaultValue) => PreferenceStore.GetFloat(key, defaultValue);

    /// <summary>
    /// Text goes through GetText, the counterpart of the Set call in SaveString.
    /// </summary>
    public static string GetString(string key, string defaultValue) => PreferenceStore.GetText(key, defaultValue);

    public static void SaveInt(string key, int value) => PreferenceStore.Set(key, value);

    public static void SaveFloat(string key, float value) => PreferenceStore.Set(key, value);

    public static void SaveString(string key, string value) => PreferenceStore.Set(key, value);
}
