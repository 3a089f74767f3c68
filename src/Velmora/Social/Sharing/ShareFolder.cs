using Ostrel.Drawing;
using Ostrel.Hosting;

namespace Velmora.Social.Sharing;

/// <summary>Where the pictures lie that the player can send to others. Under its name there is always a whole picture.</summary>
internal static class ShareFolder
{
    public static string Path => System.IO.Path.Combine(RunningGame.Current.Host.DataFolder, "Share");

    public static string GetPath(string name) => System.IO.Path.Combine(Path, name + ".png");

    /// <summary>Adds a picture, unless there is one of that name.</summary>
    public static void Add(string name, Func<Page> take)
    {
        string path = GetPath(name);
        if (File.Exists(path))
        {
            return;
        }

        try
        {
            Directory.CreateDirectory(Path);
            PngFile.Save(take(), path + ".new");
            File.Move(path + ".new", path);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"The picture '{name}' can't be saved: {error.Message}");
        }
    }
}
