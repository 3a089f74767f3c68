using Ostrel.Resources;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Resources;

namespace Velmora.DebugTools.TestTables;

/// <summary>A developer's own copy of all tables. As long as it is there, development builds read these instead of the others.</summary>
public static class TestConfigFolder
{
    private const string Tables = "rescommon/export/configs.ab";

    /// <summary>The file names of the tables.</summary>
    public static IEnumerable<string> Files => Directory.Exists(TableManager.TestFolder)
        ? Directory.GetFiles(TableManager.TestFolder).Select(static file => Path.GetFileName(file)).Order(StringComparer.Ordinal)
        : [];

    /// <summary>Copies the tables that the game plays with, unless there is a copy already. It appears only when it is complete.</summary>
    /// <exception cref="IOException">That fails.</exception>
    public static void CheckTestConfigDir()
    {
        if (Directory.Exists(TableManager.TestFolder))
        {
            return;
        }

        var tables = ResourcesManager.Instance.OpenBundle(Tables) ?? throw new IOException("There are no tables to copy.");
        string draft = TableManager.TestFolder + ".new";
        Directory.CreateDirectory(draft);
        foreach (string name in tables.GetNames(".json"))
        {
            File.WriteAllText(Path.Combine(draft, $"{name.ToLowerInvariant()}.json"), ((TextAsset)tables.TryLoad(typeof(TextAsset), name)!).Text);
        }

        Directory.Move(draft, TableManager.TestFolder);
    }

    public static void DeleteTestConfigDir()
    {
        if (Directory.Exists(TableManager.TestFolder))
        {
            Directory.Delete(TableManager.TestFolder, recursive: true);
        }
    }

    public static string Read(string name) => File.ReadAllText(Path.Combine(TableManager.TestFolder, name));

    /// <summary>Replaces a table, or leaves it as it was when that fails.</summary>
    public static void Write(string name, string text)
    {
        string file = Path.Combine(TableManager.TestFolder, name);
        File.WriteAllText(file + ".new", text);
        File.Move(file + ".new", file, overwrite: true);
    }
}
