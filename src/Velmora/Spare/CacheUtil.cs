/*
 * Forwards reads and writes to PreferenceStore, passing the key through WraperKey first so that
 * saving and loading meet under the same name. WraperKey returns the key unchanged; any other
 * mapping there would put values already stored under plain keys out of reach of these methods.
 */
using Ostrel.Preferences;

namespace Velmora.Spare;

/// <summary>The player's preferences under the names that the game uses.</summary>
public static class CacheUtil
{
    public static bool HasKey(string key) => PreferenceStore.Has(WraperKey(key));

    public static int GetInt(string key, int defaultValue) => PreferenceStore.GetInt(WraperKey(key), defaultValue);

    public static float GetFloat(string key, float defaultValue) => PreferenceStore.GetFloat(WraperKey(key), defaultValue);

    public static string GetString(string key, string defaultValue) => PreferenceStore.GetText(WraperKey(key), defaultValue);

    public static void SaveInt(string key, int value) => PreferenceStore.Set(WraperKey(key), value);

    public static void SaveFloat(string key, float value) => PreferenceStore.Set(WraperKey(key), value);

    public static void SaveString(string key, string value) => PreferenceStore.Set(WraperKey(key), value);

    /// <summary>The name under which the store keeps it.</summary>
    public static string WraperKey(string key) => key;
}
