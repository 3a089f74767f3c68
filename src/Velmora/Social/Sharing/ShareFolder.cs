using Ostrel.Drawing;
using Ostrel.Hosting;

namespace Velmora.Social.Sharing;

/// <summary>Where the pictures lie that the player can send to others. Under its name there is always a whole picture.</summary>
internal static class ShareFolder
{
    public static string Location => Path.Combine(RunningGame.Current.Host.DataFolder, "Share");

    public static string GetPath(string name) => Path.Combine(Location, name + ".png");

    /// <param name="names">May contain "*".</param>
    public static void Delete(string names)
    {
        try
        {
            if (Directory.Exists(Location))
            {
                Array.ForEach(Directory.GetFiles(Location, names + ".png"), File.Delete);
            }
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"A picture can't be deleted: {error.Message}");
        }
    }

    public static void Save(string path, Page picture)
    {
        try
        {
            Directory.CreateDirectory(Location);
            PngFile.Save(picture, path + ".new");
            File.Move(path + ".new", path, overwrite: true);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"'{path}' can't be saved: {error.Message}");
        }
    }
}
