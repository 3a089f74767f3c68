using System.Text;
using Ostrel.Hosting;
using Velmora.ClientCore.Files;

namespace Velmora.Spare;

/// <summary>Reads and writes files for tools; folders that are missing are made. "Persistent" paths may begin in the folder of the saved game.</summary>
public static class AssetUtil
{
    /// <summary>Files of the level designers' own tools, which are not copied along.</summary>
    private const string ToolFiles = ".lab";

    public static string? ReadTextFromLocal(string path) => File.Exists(path) ? File.ReadAllText(path) : null;

    public static string? ReadTextFromPersistent(string path) => ReadTextFromLocal(Locate(path));

    public static bool FileExistAtPersistent(string path) => File.Exists(Locate(path));

    /// <summary>A text that came with the game.</summary>
    /// <exception cref="IOException">There is none.</exception>
    public static string ReadTextFromStreaming(string path) => File.ReadAllText(Path.Combine(RunningGame.Current.Host.ContentFolder, path));

    public static void SaveTextToPersistent(string path, string txt) => SaveBytesToPersistent(path, Encoding.UTF8.GetBytes(txt));

    public static void SaveBytesToPersistent(string path, byte[] bytes)
    {
        path = Locate(path);
        FilePathTools.CreateDirectory(path);
        File.WriteAllBytes(path, bytes);
    }

    public static void AppendTextToPersistent(string path, string txt)
    {
        path = Locate(path);
        FilePathTools.CreateDirectory(path);
        File.AppendAllText(path, txt);
    }

    /// <summary>Copies a folder with all that lies below it over another one.</summary>
    /// <returns>Whether everything could be copied; if not, a part of it may have been.</returns>
    public static bool CopyFiles(string sourcePath, string savePath)
    {
        try
        {
            Directory.CreateDirectory(savePath);
            foreach (string file in Directory.EnumerateFiles(sourcePath, "*", SearchOption.AllDirectories))
            {
                if (!file.EndsWith(ToolFiles, StringComparison.OrdinalIgnoreCase))
                {
                    FilePathTools.CopyFile(file, Path.Combine(savePath, Path.GetRelativePath(sourcePath, file)));
                }
            }

            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"'{sourcePath}' can't be copied: {error.Message}");
            return false;
        }
    }

    /// <summary>The digest of a file; empty when it can't be read.</summary>
    public static string GetMD5FromFile(string path) => AssetUtils.BuildFileMd5(path) ?? "";

    /// <summary>Adds a line to a log of its own beside the saved game.</summary>
    /// <param name="content">The line.</param>
    /// <param name="logName">A plain name, without a folder.</param>
    public static void ExportLog(string content, string logName)
    {
        string name = Path.GetFileName(logName);
        if (name.Length > 0)
        {
            AppendTextToPersistent(Path.Combine("game", "log", name + ".txt"), content + "\n");
        }
    }

    private static string Locate(string path) => Path.Combine(RunningGame.Current.Host.DataFolder, path);
}
