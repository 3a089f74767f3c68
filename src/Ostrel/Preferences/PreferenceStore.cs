using System.Globalization;
using Ostrel.Hosting;

namespace Ostrel.Preferences;

/// <summary>
/// Small things that the game remembers from one start to the next: texts and numbers by key. A key may be any
/// text; letter case counts. What is set reaches the disk in the background and at the latest when the game ends.
/// </summary>
public static class PreferenceStore
{
    private const string Folder = "Preferences";

    private static readonly PerGame<PreferenceCache> Slot = new(static () =>
    {
        var game = RunningGame.Current;
        var cache = new PreferenceCache(new PreferenceFiles(game.Host.DataFolder, game.Host.IsDataLasting));
        game.AddModule(cache);
        return cache;
    });

    internal static PreferenceCache Cache => Slot.Value;

    public static bool Has(string key) => Cache.TryGet(Place(key)) != null;

    public static string GetText(string key, string missing = "") => Cache.TryGet(Place(key)) ?? missing;

    public static int GetInt(string key, int missing = 0) =>
        int.TryParse(Cache.TryGet(Place(key)), NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out int value) ? value : missing;

    public static float GetFloat(string key, float missing = 0) =>
        float.TryParse(Cache.TryGet(Place(key)), NumberStyles.Float, CultureInfo.InvariantCulture, out float value) ? value : missing;

    public static void Set(string key, string value) => Cache.Set(Place(key), value);

    public static void Set(string key, int value) => Cache.Set(Place(key), value.ToString(CultureInfo.InvariantCulture));

    public static void Set(string key, float value) => Cache.Set(Place(key), value.ToString(CultureInfo.InvariantCulture));

    public static void Delete(string key) => Cache.Set(Place(key), null);

    /// <summary>Of what is protected nothing stays.</summary>
    public static void DeleteAll(params string[] except) => Cache.DeleteAll([ProtectedStore.Folder, Folder], [.. except.Select(Place)]);

    /// <summary>Whether something that was set is not on the disk, since that is full or write-protected. It is tried again and again.</summary>
    public static bool IsFailing => Cache.IsFailing;

    /// <summary>Returns when everything is on the disk. Only needed before something that might not come back.</summary>
    public static void Save() => Cache.Save();

    private static PreferenceKey Place(string key) => new(Folder, key);
}
