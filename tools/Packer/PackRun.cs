/*
 * Turns the folders of the tree into bundles and repeats as little as it can. Run reads the state
 * of the last good run, packs the folders whose digest or file has changed, and checks the content
 * if the sources or the game's classes differ from those last checked. Check reads the bundles
 * from disk, so packing must come first; it also fills in the needs that the version file lists.
 * The state is written last, after the version file and the removal of old bundles.
 */
using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using Ostrel.Resources;
using Ostrel.Windowless;
using Packer.Checks;
using Packer.Tree;
using Velmora.Board.View;
using Velmora.ClientCore.Files;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Versions;

namespace Packer;

/// <summary>Packs what changed in the content since the last run, checks everything, and writes the version file.</summary>
internal sealed class PackRun(ContentTree tree, string output)
{
    private const string VersionBundle = PackagedResources.Folder + "/versionfile.ab";

    /// <summary>The assemblies whose classes the content names.</summary>
    private static readonly Assembly[] Game = [typeof(AssetBundle).Assembly, typeof(VersionInfo).Assembly];

    private readonly string _stateFile = Path.Combine(output, ".state.json");

    /// <returns>What is wrong with the content.</returns>
    public IReadOnlyCollection<string> Run()
    {
        var state = PackState.Read(_stateFile);
        var packed = PackFolders(state);
        // Zip pairs by position, which works because PackFolders keeps the order of tree.Folders.
        var bundles = tree.Folders.Zip(packed).ToDictionary(entry => entry.First.BundleName, entry => entry.Second);

        string check = GetCheckDigest(packed);
        // Checked is the digest of the last run without mistakes. If it is the same, neither the
        // content nor the classes have changed and the checks are skipped.
        if (check != state.Checked)
        {
            var mistakes = Check(bundles);
            if (mistakes.Count > 0)
            {
                // Leaving here keeps the old state and the old version file, so the next run with
                // the same content checks again and tells the same mistakes.
                return mistakes;
            }
        }

        WriteVersionFile(bundles);
        // Bundles that the last good run knew and that have no folder now are deleted.
        foreach (string old in state.Bundles.Keys.Except(bundles.Keys))
        {
            File.Delete(Locate(old));
        }

        new PackState { Bundles = bundles, Checked = check }.Write(_stateFile);
        return [];
    }

    private PackedBundle[] PackFolders(PackState state)
    {
        using var progress = new Progress("Drawing the pictures");
        var packed = new PackedBundle[tree.Folders.Count];
        int files = tree.Folders.Sum(folder => folder.Entries.Count), done = 0;
        // Every folder writes to the slot of its own index, so the threads need no lock and the
        // order is kept.
        Parallel.ForEach(tree.Folders, (folder, _, index) =>
        {
            packed[index] = Pack(folder, state.Bundles.GetValueOrDefault(folder.BundleName));
            // Progress is weighed by entries, not by folders: 30 of 120 entries done gives 0.25.
            // The sum is shared by the threads, hence Interlocked.
            progress.Report((double)Interlocked.Add(ref done, folder.Entries.Count) / files);
        });
        return packed;
    }

    /// <summary>
    /// Packaged bundles lie directly in the output folder, the others below it in the folder
    /// FilePathTools.targetName.
    /// </summary>
    private string Locate(string bundle) =>
        Path.Combine(output, bundle.StartsWith(PackagedResources.Folder, StringComparison.Ordinal) ? "" : FilePathTools.targetName, bundle);

    private PackedBundle Pack(ContentFolder folder, PackedBundle? before)
    {
        // The recipe goes into the digest, so that a change of it packs the folder anew even if
        // its files are the same.
        string source = folder.GetDigest(BundleMaker.Recipe);
        string file = Locate(folder.BundleName);

        // A run that found mistakes, or was broken off, has left newer ones there.
        if (before?.Source == source && before.Hash == AssetUtils.BuildFileMd5(file))
        {
            return before;
        }

        byte[] bytes = BundleMaker.Make(folder);
        Output.Write(file, bytes);
        // The needs stay empty here, as they are known only after Check has loaded the templates.
        return new PackedBundle(source, AssetUtils.FormatMD5(MD5.HashData(bytes)), []);
    }

    /// <summary>
    /// The module version id changes when an assembly is built from other code, so new game classes
    /// cause a check of unchanged content.
    /// </summary>
    private static string GetCheckDigest(PackedBundle[] packed)
    {
        var classes = Game.Select(assembly => assembly.ManifestModule.ModuleVersionId.ToString());
        string all = string.Join('\n', packed.Select(bundle => bundle.Source).Concat(classes));
        return Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(all)));
    }

    /// <summary>
    /// Fills the needs into the dictionary it is given, besides returning the mistakes. The set
    /// tells a mistake once, even if several files meet it, such as templates that take in the same
    /// broken one.
    /// </summary>
    private HashSet<string> Check(Dictionary<string, PackedBundle> bundles)
    {
        using var game = new WindowlessGame(output);
        BoardLayers.GiveNames();
        var assets = new PackedAssets(Locate);
        var templates = new TemplateCheck(assets, Game);
        var materials = new MaterialCheck(assets);
        var references = new ReferenceCheck(tree, assets);
        var tables = new TableCheck(references);
        var levels = new LevelCheck(references);
        var texts = new TextCheck(tree);
        var mistakes = new HashSet<string>();
        foreach (var folder in tree.Folders)
        {
            foreach (var file in folder.Files)
            {
                if (file.Extension is ".xml" or ".json")
                {
                    mistakes.UnionWith(texts.Check(file));
                }

                if (file.Extension == ".xml")
                {
                    // Materials are looked for only if the template check found nothing, because
                    // MaterialCheck parses the XML again and catches no error of its own in doing
                    // so.
                    mistakes.UnionWith(templates.Check(folder, file) is { } mistake ? [mistake] : materials.Check(folder, file));
                }
                else if (file.Extension == ".json")
                {
                    mistakes.UnionWith(tables.Check(folder, file));
                    mistakes.UnionWith(levels.Check(folder, file));
                    mistakes.UnionWith(SettingsCheck.Check(folder, file));
                }
            }

            // Needs are noted while templates load, so they are asked for after the files of the
            // folder are through.
            bundles[folder.BundleName] = bundles[folder.BundleName] with { Needs = assets.GetNeeds(folder.BundleName) };
        }

        return mistakes;
    }

    private void WriteVersionFile(Dictionary<string, PackedBundle> bundles)
    {
        using var game = new WindowlessGame(output);
        var version = new VersionInfo { Version = AssetConfigController.RootVersion };
        foreach (var folder in tree.Folders.Where(folder => !folder.IsPackaged))
        {
            // The first folder of a group creates its entry, and later ones join it. Groups are
            // updated as a whole, except "DecorationRes".
            if (!version.ResGroups.TryGetValue(folder.Settings.Group, out var group))
            {
                version.Add(folder.Settings.Group, group = new VersionItemInfo { Version = version.Version, UpdateWholeGroup = folder.Settings.Group != "DecorationRes" });
            }

            var packed = bundles[folder.BundleName];
            group.Add(folder.BundleName, new AssetBundleInfo
            {
                AssetBundleName = folder.BundleName,
                DependenciesBundleNames = packed.Needs,
                HashString = packed.Hash,
            });
        }

        // The file changes whenever anything does, so that a running game needs to look at nothing else.
        string packaged = string.Concat(tree.Folders.Where(folder => folder.IsPackaged).Select(folder => $"{folder.BundleName} {bundles[folder.BundleName].Hash}\n"));
        var bundle = new BundleWriter(VersionBundle);
        bundle.AddFile("Packaged", "versionfile/Packaged.txt", Encoding.UTF8.GetBytes(packaged));
        bundle.AddFile("Version", "versionfile/Version.txt", Encoding.UTF8.GetBytes(version.ToJson()));
        byte[] bytes = bundle.ToArray();
        string file = Path.Combine(output, VersionBundle);
        // The same bytes aren't written again, so an unchanged file keeps its time of writing.
        if (!File.Exists(file) || !File.ReadAllBytes(file).AsSpan().SequenceEqual(bytes))
        {
            Output.Write(file, bytes);
        }
    }
}
