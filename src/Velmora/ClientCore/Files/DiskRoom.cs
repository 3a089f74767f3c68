namespace Velmora.ClientCore.Files;

/// <summary>Keeps free on the disk what the saved game needs, which matters more than any other file.</summary>
public static class DiskRoom
{
    private const long ForSaves = 32 << 20;

    /// <summary>Whether a folder has room for so many bytes more. Where nobody can tell, as in some networks, there is.</summary>
    public static bool HasFor(long length, string folder)
    {
        try
        {
            return new DriveInfo(Path.GetFullPath(folder)).AvailableFreeSpace >= length + ForSaves;
        }
        catch (Exception error) when (error is ArgumentException or IOException or UnauthorizedAccessException)
        {
            return true;
        }
    }
}
