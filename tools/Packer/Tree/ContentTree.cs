/*
 * Reads the content folder and all folders below it into ContentFolders, each with its files and
 * the settings in force there. Read goes down the tree and hands the settings from folder to
 * folder; Follow then adds the linked files to the entries of the folders that ask for them.
 * Mistakes in names and links stop the constructor, so a finished tree has no open links. Add can
 * bring in further files afterwards.
 */
using Synth.Recipes;

namespace Packer.Tree;

/// <summary>All folders of the content with their files.</summary>
internal sealed class ContentTree
{
    private readonly string _root;
    private readonly LocalSettings _local;
    /// <summary>
    /// Keys are paths below the root with '/'. Letter case doesn't count, so a link finds its
    /// folder however it is written.
    /// </summary>
    private readonly Dictionary<string, ContentFolder> _folders = new(StringComparer.OrdinalIgnoreCase);

    /// <param name="root">The content folder.</param>
    /// <param name="isForPlayers">Whether the developer's own settings are taken in without what only tries something out.</param>
    public ContentTree(string root, bool isForPlayers = false)
    {
        _root = root;
        _local = new LocalSettings(root, isForPlayers);
        // The order matters: Read lets the local settings meet every file they may concern before
        // RefuseUnknown is asked, and links wait until all folders are known, as they may lead to
        // one that is read later.
        Read(new DirectoryInfo(root), "", FolderSettings.Default);
        _local.RefuseUnknown();
        foreach (var folder in _folders.Values)
        {
            foreach (var link in folder.Settings.Links)
            {
                Follow(folder, link);
            }
        }
    }

    public IReadOnlyCollection<ContentFolder> Folders => _folders.Values;

    /// <summary>The names of what the developer's own settings lay over the packaged ones.</summary>
    public IEnumerable<string> LocalNames => _local.Names;

    /// <summary>Takes in files from outside the tree, such as fonts from a package.</summary>
    public void Add(string folder, IEnumerable<string> files)
    {
        ContentFile[] added = [.. files.Order(StringComparer.Ordinal).Select(ReadFile)];
        // The folder is built anew with default settings, and its entries come from its files
        // alone: first those it had, then the added ones.
        _folders[folder] = new ContentFolder(folder, FolderSettings.Default, [.. _folders.GetValueOrDefault(folder)?.Files ?? [], .. added]);
    }

    private static ContentFile ReadFile(string path) => new(path, Path.GetFileNameWithoutExtension(path), File.ReadAllBytes(path));

    private static bool IsSettings(ContentFile file) => Path.GetFileName(file.Path) == FolderSettings.FileName;

    private void Read(DirectoryInfo directory, string path, FolderSettings above)
    {
        // Sorted by name, because the digest of a folder depends on the order of its entries and a
        // file system promises none.
        var found = directory.GetFiles().Where(file => file.Name[0] != '.' && file.Extension is not (".md" or RecipeBook.Extension)).OrderBy(file => file.Name, StringComparer.Ordinal).ToArray();
        var files = new ContentFile[found.Length];
        Parallel.For(0, files.Length, i => files[i] = ReadFile(found[i].FullName));
        var settings = Array.Find(files, IsSettings) is { } own ? FolderSettings.Read(own, above) : above.Inherit();
        var assets = Array.FindAll(files, file => !IsSettings(file));
        // Layers are split before local settings are laid over and before doubles are looked for,
        // so both work on the files as they will be packed.
        assets = settings.HasLayers ? [.. assets.SelectMany(Layers.Split)] : assets;
        assets = LocalSettings.Concern(path) ? Array.ConvertAll(assets, _local.LayOver) : assets;
        // The root gets no bundle, nor does a folder with neither files nor links, but the
        // settings of both still reach the folders below.
        if (path.Length > 0 && (assets.Length > 0 || settings.Links.Count > 0))
        {
            RefuseDoubles(assets);
            _folders.Add(path, new ContentFolder(path, settings, assets));
        }

        foreach (var inner in directory.EnumerateDirectories().OrderBy(inner => inner.Name, StringComparer.Ordinal))
        {
            Read(inner, path.Length == 0 ? inner.Name : $"{path}/{inner.Name}", settings);
        }
    }

    private static void RefuseDoubles(ContentFile[] files)
    {
        // A picture may share its name with another kind of file: "rocket.svg" goes with
        // "rocket.xml", but not with "Rocket.png".
        var names = new HashSet<(string, bool)>();
        foreach (var file in files)
        {
            if (!names.Add((file.Name.ToLowerInvariant(), file.IsPicture)))
            {
                throw new Mistake(file.Path, 1, $"Another file here bears the name '{file.Name}', too.");
            }
        }
    }

    private void Follow(ContentFolder folder, Link link)
    {
        // "ResCommon/Export/Configs/localeen" is split into the folder "ResCommon/Export/Configs"
        // and the name "localeen". Without a '/' the file is looked for in the link's own folder.
        int end = link.Target.LastIndexOf('/');
        var home = end < 0 ? folder : _folders.GetValueOrDefault(link.Target[..end]);
        string name = link.Target[(end + 1)..];
        // Only the folder's own files are searched, not its entries, so a link can't lead to
        // another link.
        var file = home?.Files.FirstOrDefault(file => file.Name.Equals(name, StringComparison.OrdinalIgnoreCase));
        var picture = file == null ? PictureSettings.None : home!.Settings.Find(file.Name);
        // In a folder with layers the files bear the names of layers. The name of a whole drawing
        // is therefore compared with the file paths, and any layer that matches leads to the
        // drawing to be joined.
        if (file == null && home?.Settings.HasLayers == true)
        {
            file = home.Files.FirstOrDefault(layer => Path.GetFileNameWithoutExtension(layer.Path).Equals(name, StringComparison.OrdinalIgnoreCase)) is { } any ? Layers.Join(any, link.Shows) : null;
        }

        // The first fault counts. The later checks rely on the earlier ones, as they need a file
        // and its folder. Names of layers must match in letter case, too.
        string? fault = file == null ? $"There is no file '{link.Target}'."
            : link.Shows.FirstOrDefault(layer => !home!.Files.Any(file => file.Name == layer)) is { } missing ? $"There is no layer '{missing}'."
            : folder.Entries.Exists(entry => entry.Name.Equals(link.Name, StringComparison.OrdinalIgnoreCase) && entry.File.IsPicture == file.IsPicture) ? $"Something here bears the name '{link.Name}' already."
            : null;
        if (fault != null)
        {
            throw new Mistake(Path.Combine(_root, folder.Path, FolderSettings.FileName), link.Line, fault);
        }

        // Border, pivot and the like come from the file's home, but the scale from the link or
        // else from the folder that holds the link.
        folder.Entries.Add(new Entry(link.Name, file!, picture, link.Scale ?? folder.Settings.Scale));
    }
}
