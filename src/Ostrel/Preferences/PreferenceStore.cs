using System.Globalization;
using Ostrel.Hosting;

namespace Ostrel.Preferences;

/// <summary>
/// Small things that the game remembers from one start to the next: texts and numbers by key. A key may be any
/// text; letter case counts. What is set reaches the disk in the background and at the latest when the game ends.
/// </summary>
public static class PreferenceStore
{
    private static readonly PerGame<PreferenceCache> Slot = new(static () =>
    {
        var game = RunningGame.Current;
        var cache = new PreferenceCache(new PreferenceFolder(Path.Combine(game.Host.DataFolder, "Preferences"), game.Host.IsDataLasting));
        game.AddModule(cache);
        return cache;
    });

    private static PreferenceCache Cache => Slot.Value;

    public static bool Has(string key) => Cache.TryGet(key) != null;

    public static string GetText(string key, string missing = "") => Cache.TryGet(key) ?? missing;

    public static int GetInt(string key, int missing = 0) =>
        int.TryParse(Cache.TryGet(key), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int value) ? value : missing;

    public static float GetFloat(string key, float missing = 0) =>
        float.TryParse(Cache.TryGet(key), NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : missing;

    public static void Set(string key, string value) => Cache.Set(key, value);

    public static void Set(string key, int value) => Cache.Set(key, value.ToString(CultureInfo.InvariantCulture));

    public static void Set(string key, float value) => Cache.Set(key, value.ToString(CultureInfo.InvariantCulture));

    public static void Delete(string key) => Cache.Set(key, null);

    public static void DeleteAll(params string[] except) => Cache.DeleteAll(except);

    /// <summary>Whether something that was set is not on the disk, since that is full or write-protected. It is tried again and again.</summary>
    public static bool IsFailing => Cache.IsFailing;

    /// <summary>Returns when everything is on the disk. Only needed before something that might not come back.</summary>
    public static void Save() => Cache.Save();
}
