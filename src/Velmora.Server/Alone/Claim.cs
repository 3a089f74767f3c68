namespace Velmora.Server.Alone;

/// <summary>Gives a folder to one server at a time: two would put damaged data aside under each other's feet.</summary>
internal static class Claim
{
    /// <summary>Held until it is disposed of, or the program ends in whatever way. Null while another server has the folder.</summary>
    /// <exception cref="IOException">There can be no such folder.</exception>
    public static FileStream? TryTake(string folder)
    {
        Directory.CreateDirectory(folder);
        try
        {
            return new FileStream(Path.Combine(folder, "running"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (IOException)
        {
            return null;
        }
    }
}
