using Ostrel.Resources;
using Packer.Pictures;
using Packer.Tree;
using Velmora.Net.Files;

namespace Packer;

/// <summary>Makes the bundle of a folder.</summary>
internal static class BundleMaker
{
    /// <summary>Changes when the same content would give other bundles.</summary>
    public static byte[] Recipe { get; } =
        [.. typeof(BundleMaker).Module.ModuleVersionId.ToByteArray(), .. BitConverter.GetBytes(AssetBundle.Mark), .. EncryptDecrypt.EncryptBytes([])!];

    public static byte[] Make(ContentFolder folder)
    {
        var bundle = new BundleWriter(folder.BundleName);
        Atlas.Write(DrawPictures(folder), bundle);
        foreach (var (name, file) in folder.Files.Select(file => (file.Name, file)).Concat(folder.Linked.Select(link => (link.Name, link.File))))
        {
            if (!file.IsPicture)
            {
                bundle.AddFile(name, $"{folder.Path}/{Path.GetFileName(file.Path)}", file.Bytes);
            }
        }

        byte[] bytes = bundle.ToArray();
        return folder.IsPackaged ? bytes : EncryptDecrypt.EncryptBytes(bytes)!;
    }

    private static Picture[] DrawPictures(ContentFolder folder)
    {
        var wanted = new Dictionary<ContentFile, (List<string> Names, PictureSettings Settings)>();
        var all = folder.Files.Select(file => (file.Name, File: file, Home: folder)).Concat(folder.Linked);
        foreach (var (name, file, home) in all.Where(entry => entry.File.IsPicture))
        {
            if (!wanted.TryGetValue(file, out var picture))
            {
                wanted[file] = picture = ([], home.Settings.Find(file.Name));
            }

            picture.Names.Add(name);
        }

        var files = wanted.ToArray();
        var pictures = new Picture[files.Length];
        Parallel.For(0, files.Length, i => pictures[i] = PictureReader.Read(files[i].Key, files[i].Value.Names, files[i].Value.Settings, folder.Settings.Scale));
        return pictures;
    }
}
