using System.Security.Cryptography;
using System.Text;
using Ostrel.Windowless;
using Velmora.ClientCore.Files;
using Velmora.ClientCore.Versions;

namespace Packer;

/// <summary>Puts packed content where a content server gives it to the players of this release.</summary>
internal static class ServerFolder
{
    public static void Fill(string packed, string server)
    {
        using var game = new WindowlessGame(packed);
        var version = VersionManager.ReadBuiltIn();

        // Each content has a folder of its own, so that nobody gets half of the old and half of the new.
        version.Version += "_" + Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(version.ToJson())))[..8];
        string folder = Path.Combine(server, FilePathTools.targetName);
        foreach (string bundle in version.ResGroups.Values.SelectMany(static group => group.AssetBundles.Keys))
        {
            FilePathTools.CopyFile(Path.Combine(packed, FilePathTools.targetName, bundle), Path.Combine(folder, version.Version, bundle));
        }

        // Players look at this file first, and fetch from then on.
        string list = Path.Combine(folder, VersionManager.RemoteVersionFileName);
        Output.Write(list, Encoding.UTF8.GetBytes(version.ToJson()));
        Console.WriteLine($"{list} leads to {version.Version}.");
    }
}
