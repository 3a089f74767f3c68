using Ostrel.Hosting;
using Velmora.ClientCore.Settings;

namespace Velmora.ClientCore.Files;

/// <summary>Every folder and address of the bundles, and small operations on files and paths.</summary>
public static class FilePathTools
{
    public const string targetName = "android";

    private const string FileAddress = "file:///";

    /// <summary>The download folder: the bundles that the game loads, and the local version file.</summary>
    public static string persistentDataPath_Platform => $"{RunningGame.Current.Host.DataFolder}/DownLoad/{targetName}";

    public static string persistentDataPath_Platform_ForWWWLoad => FileAddress + persistentDataPath_Platform;

    /// <summary>The bundles that came with the game.</summary>
    public static string streamingAssetsPath_Platform => $"{DataPath}/{targetName}";

    public static string streamingAssetsPath_Platform_ForWWWLoad => streamingAssetsPath_Platform;

    public static string assetBundleOutPath => $"{DataPath}/AssetBundleOut/{targetName}";

    public static string assetBundleOutPath_ForWWWLoad => FileAddress + assetBundleOutPath;

    /// <summary>Where the content server keeps the bundles and the remote version file.</summary>
    public static string AssetBundleDownloadPath => ConfigurationController.Instance.ResServerURL + targetName;

    public static string AssetBundleLoadPath =>
        AssetConfigController.Instance.UseAssetBundle ? persistentDataPath_Platform_ForWWWLoad : DataPath;

    /// <summary>What came with the game.</summary>
    private static string DataPath => RunningGame.Current.Host.ContentFolder;

    public static string NormalizePath(string path) => path.Replace('\\', '/');

    /// <summary>Where a bundle lies in the download folder.</summary>
    /// <exception cref="IOException">The name leads out of that folder.</exception>
    public static string GetBundleLoadPath(string relativePath) => Join(persistentDataPath_Platform, relativePath);

    public static bool IsFileExists(string relativePath) => IsInside(relativePath) && File.Exists(GetBundleLoadPath(relativePath));

    /// <summary>Joins a name from a version file to a folder.</summary>
    /// <exception cref="IOException">The name leads out of the folder.</exception>
    public static string Join(string folder, string relativePath) =>
        IsInside(relativePath) ? $"{folder}/{relativePath}" : throw new IOException($"'{relativePath}' leads out of its folder.");

    /// <summary>Whether a relative name stays inside the folder that it is joined to, on any system.</summary>
    public static bool IsInside(string relativePath) =>
        relativePath.AsSpan().IndexOfAny(':', '\0') < 0 && !Array.Exists(relativePath.Split('/', '\\'), part => part is "" or "." or "..");

    /// <summary>Makes the folder of a file, with those around it.</summary>
    public static void CreateFolderByFilePath(string path) => CreateDirectory(path);

    public static void CreateFolder(string path) => Directory.CreateDirectory(path);

    /// <summary>Makes the folder of a file; nothing for an empty name.</summary>
    public static void CreateDirectory(string? filePath)
    {
        if (Path.GetDirectoryName(filePath) is { Length: > 0 } folder)
        {
            Directory.CreateDirectory(folder);
        }
    }

    public static void CopyFile(string fromFilePath, string toFilePath)
    {
        CreateDirectory(toFilePath);
        File.Copy(fromFilePath, toFilePath, overwrite: true);
    }

    /// <summary>Every file below a folder, those of the inner folders first.</summary>
    public static string[] GetFiles(string path) =>
    [
        .. Directory.GetDirectories(path).SelectMany(GetFiles),
        .. Directory.GetFiles(path).Where(file => Path.GetExtension(file) != ".meta"),
    ];

    public static string GetAssetEditorPath(string path) => "Assets/Export/" + path;

    public static string GetRelativePath(string fullPath) => ReplaceFirst(NormalizePath(fullPath), DataPath, "Assets");

    /// <summary>Replaces the first occurrence, compared letter by letter.</summary>
    public static string ReplaceFirst(string str, string oldValue, string newValue)
    {
        int index = str.IndexOf(oldValue, StringComparison.Ordinal);
        return index < 0 ? str : string.Concat(str.AsSpan(0, index), newValue, str.AsSpan(index + oldValue.Length));
    }
}
