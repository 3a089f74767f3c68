namespace Velmora.ClientCore.Settings;

/// <summary>A group of bundles as it was configured with the build.</summary>
public sealed class BundleGroup
{
    public string GroupName = "";
    public string Version = "";
    public int GroupIndex;
    public List<BundleState> Paths = [];
    public bool UpdateWholeAB;

    public List<string> GetBundlePaths() => Paths.ConvertAll(state => state.Path);

    /// <param name="path">In lower case, with ".ab".</param>
    public bool IsInInitialPacket(string path) =>
        path.Length >= 3 && Paths.Find(state => state.Path.ToLowerInvariant() == path[..^3])?.InInitialPacket == true;

    public List<string> GetInInitialPacketPaths() =>
        [.. Paths.Where(state => state.InInitialPacket).Select(state => state.Path.ToLowerInvariant())];
}
