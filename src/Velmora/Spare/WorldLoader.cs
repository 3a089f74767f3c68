using System.Globalization;
using Ostrel.Hosting;
using Velmora.Board.Designs;
using Velmora.ClientCore.Collections;
using Velmora.ClientCore.Files;
using Velmora.ClientCore.Utilities;

namespace Velmora.Spare;

/// <summary>The designers' level files: a folder for each world, and designs named after their ID.</summary>
public static class WorldLoader
{
    public const string ParentPath = "Export/Match3Submodule/Export/levels/Design/";
    public const string World_prefix = "World_";
    public const string json_subfix = ".json";

    private static readonly PerGame<Dictionary<int, LevelItem>> ById = new(static () => []);
    private static readonly PerGame<List<LevelItem>> All = new(static () => []);

    /// <summary>The designs that the last scan found, by their IDs.</summary>
    public static Dictionary<int, LevelItem> allLevelFileInfos => ById.Value;

    /// <summary>All files and folders that the last scan found.</summary>
    public static List<LevelItem> fileInfolist => All.Value;

    public static string DesignFolder => $"{FilePathTools.NormalizePath(RunningGame.Current.Host.DataFolder)}/{ParentPath}";

    public static List<LevelItem> getAllLevelFileInfo()
    {
        var items = GetLevelFile([], DesignFolder, isroot: true);
        DebugUtil.Log($"file count =={items.Count}");
        allLevelFileInfos.Clear();
        foreach (var item in items.Where(item => item.ID != 0))
        {
            if (!allLevelFileInfos.TryAdd(item.ID, item))
            {
                Log.Warning($"{item.parent} has the ID of {allLevelFileInfos[item.ID].parent} and is left out.");
            }
        }

        return All.Value = items;
    }

    /// <summary>Adds the files of a folder, then each folder in it with its own files.</summary>
    public static List<LevelItem> GetLevelFile(List<LevelItem> list, string path, bool isroot)
    {
        if (Directory.Exists(path))
        {
            list.AddRange(GetSorted(Directory.GetFiles(path, "*" + json_subfix)).Select(file => new LevelItem(file, isFolder: false)));
            foreach (string folder in GetSorted(Directory.GetDirectories(path)))
            {
                list.Add(new LevelItem(folder, isFolder: true));
                GetLevelFile(list, folder, isroot: false);
            }
        }

        return list;
    }

    public static string getName(string? filepath) => string.IsNullOrEmpty(filepath) ? "unknown_file"
        : filepath == ParentPath ? "root"
        : new TreeFolder { fullPath = filepath }.name;

    /// <summary>"12" for "LevelItem_12.json"; empty for a name of another form.</summary>
    public static string getIdFromName(string name) =>
        name.StartsWith(LevelDesign.Level_prefix, StringComparison.Ordinal) ? name[LevelDesign.Level_prefix.Length..].Split('.')[0] : "";

    /// <summary>The design in the file; a new one when there is none to read.</summary>
    public static LevelDesign fromLevelFile(LevelItem file)
    {
        if (file.isDirectory)
        {
            DebugUtil.Log("is folder");
            return new LevelDesign();
        }

        return TryRead(file.parent, file.coutent ??= File.ReadAllText(file.parent)) ?? new LevelDesign();
    }

    public static LevelItem fromLevelDesign(LevelDesign design) =>
        allLevelFileInfos.GetValueOrDefault(design.ID) ?? new LevelItem(design.path + design, isFolder: false);

    /// <summary>All designs; what can't be read is named in the log and left out.</summary>
    public static List<LevelDesign> getAllLevelDesigns() =>
        [.. GetLevelFile([], DesignFolder, isroot: true).Where(item => !item.isDirectory).Select(item => TryRead(item.parent, File.ReadAllText(item.parent))).OfType<LevelDesign>()];

    public static List<string> GameWorlds() => Directory.Exists(DesignFolder) ? GetSorted(Directory.GetDirectories(DesignFolder)) : [];

    public static List<string> LevelsInWorld(int world) => Directory.Exists(GetFolder(world)) ? GetSorted(Directory.GetFiles(GetFolder(world))) : [];

    public static void CreateLevel(int world, int level, string text)
    {
        Directory.CreateDirectory(GetFolder(world));
        File.WriteAllText(GetFile(world, level), text);
    }

    /// <summary>Makes an empty file with the first free number.</summary>
    public static void CreateLevel(int world) =>
        CreateLevel(world, Enumerable.Range(1, int.MaxValue).First(level => !File.Exists(GetFile(world, level))), "");

    public static string? GetWorldLevel(int world, int level)
    {
        if (File.Exists(GetFile(world, level)))
        {
            return File.ReadAllText(GetFile(world, level));
        }

        Log.Error(Directory.Exists(GetFolder(world)) ? $"There is no level {level} in world {world}" : "World folder does not exist");
        return null;
    }

    /// <summary>Makes the folder of a further world.</summary>
    /// <returns>Its number.</returns>
    public static int CreateWorld()
    {
        int world = GameWorlds().Count + 1;
        string folder = GetFolder(world);
        Directory.CreateDirectory(Directory.Exists(folder) ? folder + "-copy" : folder);
        return world;
    }

    internal static LevelDesign? TryRead(string path, string text)
    {
        try
        {
            return LevelDesign.Parse(text);
        }
        catch (FormatException fault)
        {
            Log.Warning($"{path} is left out: {fault.Message}");
            return null;
        }
    }

    private static string GetFolder(int world) => string.Create(CultureInfo.InvariantCulture, $"{DesignFolder}{World_prefix}{world}");

    private static string GetFile(int world, int level) => string.Create(CultureInfo.InvariantCulture, $"{GetFolder(world)}/Level_{level}{json_subfix}");

    /// <summary>Systems list their files in an order of their own.</summary>
    private static List<string> GetSorted(string[] paths) => [.. paths.Select(FilePathTools.NormalizePath).Order(StringComparer.Ordinal)];
}
