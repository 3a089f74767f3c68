namespace Ostrel.Resources;

/// <summary>Finds the packed content of the program that runs.</summary>
public static class ContentLocation
{
    /// <summary>The folder "content" beside the program, or beside one of the folders around it: a build puts it into "artifacts".</summary>
    public static string Find()
    {
        for (string? folder = AppContext.BaseDirectory; folder != null; folder = Path.GetDirectoryName(folder))
        {
            string content = Path.Combine(folder, "content");
            if (File.Exists(Path.Combine(content, PackagedResources.Folder, "versionfile.ab")))
            {
                return content;
            }
        }

        throw new DirectoryNotFoundException("There is no packed content; build tools/Packer.");
    }
}
