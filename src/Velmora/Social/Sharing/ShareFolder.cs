using Ostrel.Drawing;
using Ostrel.Hosting;

namespace Velmora.Social.Sharing;

/// <summary>Where the pictures lie that the player can send to others. Under its name there is always a whole picture.</summary>
internal static class ShareFolder
{
    private static readonly PerGame<Dictionary<string, Task>> Coming = new(static () => []);

    public static string Location => Path.Combine(RunningGame.Current.Host.DataFolder, "Share");

    public static string GetPath(string name) => Path.Combine(Location, name + ".png");

    /// <param name="names">May contain "*".</param>
    public static void Delete(string names)
    {
        try
        {
            // What is still being written would lie there afterwards.
            foreach (var work in Coming.Value.Values)
            {
                ((IAsyncResult)work).AsyncWaitHandle.WaitOne();
            }

            Coming.Value.Clear();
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

    /// <summary>Whether there is a picture, or will be in a moment.</summary>
    public static bool Has(string path) => Coming.Value.ContainsKey(path) || File.Exists(path);

    /// <summary>Over when a picture that is being written lies there, or couldn't be saved.</summary>
    public static Task WhenSaved(string path) => Coming.Value.TryGetValue(path, out var work) ? Task.WhenAny(work) : Task.CompletedTask;

    /// <summary>Has a worker pack and write it.</summary>
    public static async Task Save(string path, Page picture)
    {
        string folder = Location;
        try
        {
            var work = RunningGame.Current.Host.Work(() =>
            {
                Directory.CreateDirectory(folder);
                PngFile.Save(picture, path + ".new");
                File.Move(path + ".new", path, overwrite: true);
                return path;
            });
            Coming.Value[path] = work;
            await work;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"'{path}' can't be saved: {error.Message}");
        }
        finally
        {
            Coming.Value.Remove(path);
        }
    }
}
