namespace Ostrel.Desktop;

/// <summary>Finds the folders that the game works with.</summary>
internal static class Folders
{
    /// <summary>The player's data, below the platform's own folder for such things.</summary>
    public static string GetData(string name)
    {
        string root = Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create);
        return Directory.CreateDirectory(Path.Combine(root.Length > 0 ? root : AppContext.BaseDirectory, name)).FullName;
    }

    /// <summary>The packed content: beside the program once it is shipped, before that where the build puts it.</summary>
    public static string GetContent()
    {
        string beside = Path.Combine(AppContext.BaseDirectory, "content");
        if (Directory.Exists(beside))
        {
            return beside;
        }

        for (var folder = new DirectoryInfo(AppContext.BaseDirectory); folder != null; folder = folder.Parent)
        {
            string built = Path.Combine(folder.FullName, "artifacts", "content");
            if (Directory.Exists(built))
            {
                return built;
            }
        }

        throw new DirectoryNotFoundException($"The game's content is missing: there is no folder '{beside}'.");
    }
}
