using System.Text;
using Ostrel.Resources;
using Packer.Pictures;
using Packer.Tree;
using Synth;
using Velmora.ClientCore.Files;
using Velmora.Plugins.Configuration;

namespace Packer;

/// <summary>Makes the bundle of a folder.</summary>
internal static class BundleMaker
{
    /// <summary>Changes when the same content would give other bundles.</summary>
    public static byte[] Recipe { get; } =
        [.. SourceDigest.Get(typeof(BundleMaker).Assembly), .. BitConverter.GetBytes(AssetBundle.Mark), .. EncryptDecrypt.EncryptBytes([])!];

    public static byte[] Make(ContentFolder folder)
    {
        var bundle = new BundleWriter(folder.BundleName);
        Atlas.Write(DrawPictures(folder), bundle);
        foreach (var (name, file, _, _) in folder.Entries.Where(entry => !entry.File.IsPicture))
        {
            bundle.AddFile(name, $"{folder.Path}/{Path.GetFileName(file.Path)}", GetBytes(file));
        }

        byte[] bytes = bundle.ToArray();
        return folder.IsPackaged ? bytes : EncryptDecrypt.EncryptBytes(bytes)!;
    }

    /// <summary>The ids that the game has at outside services are not to be read by whoever opens its files.</summary>
    private static byte[] GetBytes(ContentFile file) =>
        file.Name == PluginsInfoManager.Resource ? Encoding.UTF8.GetBytes(EncryptDecrypt.Encrypt(Encoding.UTF8.GetString(file.Bytes))!) : file.Bytes;

    /// <summary>Draws each picture once, however many names it has.</summary>
    private static Picture[] DrawPictures(ContentFolder folder)
    {
        var wanted = folder.Entries.Where(entry => entry.File.IsPicture).GroupBy(entry => (entry.File, entry.Scale)).ToArray();
        var pictures = new Picture[wanted.Length];
        Parallel.For(0, wanted.Length, i =>
        {
            var first = wanted[i].First();
            pictures[i] = PictureReader.Read(first.File, [.. wanted[i].Select(entry => entry.Name)], first.Settings, first.Scale);
        });
        return pictures;
    }
}
