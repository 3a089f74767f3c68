using Ostrel.Hosting;

namespace Velmora.Net.Files;

/// <summary>The folders of the bundles, and small operations on files and paths.</summary>
public static class FilePathTools
{
    public const string targetName = "android";

    /// <summary>The download folder: the bundles that the game loads, and the local version file.</summary>
    public static string persistentDataPath_Platform => $"{RunningGame.Current.Host.DataFolder}/DownLoad/{targetName}";

    /// <summary>The bundles that came with the game.</summary>
    public static string streamingAssetsPath_Platform => $"{RunningGame.Current.Host.ContentFolder}/{targetName}";

    public static string NormalizePath(string path) => path.Replace('\\', '/');

    /// <exception cref="IOException">The name leads out of the download folder.</exception>
    public static string GetBundleLoadPath(string relativePath) => Join(persistentDataPath_Platform, relativePath);

    public static bool IsFileExists(string relativePath) => File.Exists(GetBundleLoadPath(relativePath));

    /// <summary>Whether a name from a version file stays inside the folder that it is joined to.</summary>
    public static bool IsSafe(string relativePath) =>
        relativePath.Length > 0 && relativePath[0] is not ('/' or '\\') && !relativePath.Contains(':') && !relativePath.Contains('\0')
        && !Array.Exists(relativePath.Split('/', '\\'), part => part is ".." or "." or "");

    /// <exception cref="IOException">The name leads out of the folder.</exception>
    public static string Join(string folder, string relativePath) =>
        IsSafe(relativePath) ? $"{folder}/{relativePath}" : throw new IOException($"'{relativePath}' is no name of a file in a folder.");

    /// <summary>Makes the folder of a file, if it is missing.</summary>
    public static void CreateDirectory(string? filePath)
    {
        if (!string.IsNullOrEmpty(filePath) && Path.GetDirectoryName(filePath) is { Length: > 0 } folder)
        {
            Directory.CreateDirectory(folder);
        }
    }

    public static void CreateFolderByFilePath(string path) => CreateDirectory(path);

    public static void CreateFolder(string path) => Directory.CreateDirectory(path);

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

    public static string ReplaceFirst(string str, string oldValue, string newValue)
    {
        int index = str.IndexOf(oldValue, StringComparison.Ordinal);
        return index < 0 ? str : string.Concat(str.AsSpan(0, index), newValue, str.AsSpan(index + oldValue.Length));
    }
}
