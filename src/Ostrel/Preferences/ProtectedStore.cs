namespace Ostrel.Preferences;

/// <summary>
/// What nobody but the player may read. Whoever sets it has enciphered it under the key of his machine. It has a folder of its own, and comes to the disk
/// in one row with the preferences: never before what was set earlier.
/// </summary>
public static class ProtectedStore
{
    internal const string Folder = "Protected";

    public static string GetText(string key) => PreferenceStore.Cache.TryGet(new(Folder, key)) ?? "";

    public static void Set(string key, string value) => PreferenceStore.Cache.Set(new(Folder, key), value);

    public static void Delete(string key) => PreferenceStore.Cache.Set(new(Folder, key), null);
}
