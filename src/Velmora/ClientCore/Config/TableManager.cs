using System.Diagnostics;
using System.Text.Json;
using Ostrel.Hosting;
using Ostrel.Resources;
using Ostrel.Timing;
using Velmora.ClientCore.Resources;
using Velmora.ClientCore.Singletons;

namespace Velmora.ClientCore.Config;

/// <summary>The config tables, each found by the class of its rows and read once, when it is first asked for.</summary>
public sealed class TableManager : Manager<TableManager>
{
    private readonly Dictionary<Type, object> tables = [];
    private string tableLocation = "";
    private int lastLook = -1;
    private bool hasTestTables;

    /// <summary>Where a developer's own tables lie.</summary>
    internal static string TestFolder => Path.Combine(RunningGame.Current.Host.DataFolder, "TestConfig");

    /// <summary>Sets the resource folder of the tables.</summary>
    public void InitLocation(string path)
    {
        tableLocation = path;
        Forget();
    }

    /// <summary>Lets every table be read anew, after its file has changed.</summary>
    public void Forget() => tables.Clear();

    /// <summary>All rows in their order; none, and an error in the log, when the table is missing or broken.</summary>
    public IReadOnlyList<T> GetTable<T>()
        where T : TableBase, new() =>
        Find<T>().Rows;

    /// <summary>The row with that id, the first of several.</summary>
    public T? GetTableByID<T>(int id)
        where T : TableBase, new() =>
        Find<T>().ById.GetValueOrDefault(id);

    /// <summary>Reads an array of rows, or an object whose member "v" is one. What can't be read is an error.</summary>
    public static List<T> DeSerialize<T>(string json)
        where T : TableBase, new() =>
        new RowReader(typeof(T)).ReadAll<T>(json);

    public static bool CheckDebugConfigDirExists() => Directory.Exists(TestFolder);

    /// <summary>The text of a table: <see cref="TableRoomTask"/> lies in "roomtask".</summary>
    public string? GetTextAsset(Type type)
    {
        string name = type.Name.ToLowerInvariant().Replace("table", "", StringComparison.Ordinal);
        if (HasTestTables())
        {
            string file = Path.Combine(TestFolder, $"{name}.json");
            return File.Exists(file) ? File.ReadAllText(file) : null;
        }

        return ResourcesManager.Instance.LoadResource<TextAsset>(tableLocation + name)?.Text;
    }

    /// <summary>Looked for once in each frame, since they come and go while the game runs.</summary>
    private bool HasTestTables()
    {
        if (lastLook != Clock.FrameCount)
        {
            lastLook = Clock.FrameCount;
            LookForTestTables();
        }

        return hasTestTables;
    }

    // A developer's own tables take the place of all others, but never in the players' build.
    [Conditional("DEBUG")]
    private void LookForTestTables() => hasTestTables = CheckDebugConfigDirExists();

    private Table<T> Find<T>()
        where T : TableBase, new()
    {
        // Test tables are edited while the game runs.
        if (HasTestTables())
        {
            return new Table<T>(Read<T>());
        }

        if (!tables.TryGetValue(typeof(T), out object? table))
        {
            tables.Add(typeof(T), table = new Table<T>(Read<T>()));
        }

        return (Table<T>)table;
    }

    private List<T> Read<T>()
        where T : TableBase, new()
    {
        try
        {
            return DeSerialize<T>(GetTextAsset(typeof(T)) ?? throw new JsonException("it is missing"));
        }
        catch (Exception fault) when (fault is JsonException or FormatException or OverflowException)
        {
            Log.Error($"The table of {typeof(T).Name} can't be read: {fault.Message}");
            if (!ResourcesManager.Instance.TryGiveWay([tableLocation.TrimEnd('/') + ".ab"]))
            {
                return [];
            }

            Forget();
            return Read<T>();
        }
    }

    private sealed class Table<T>
        where T : TableBase
    {
        public readonly List<T> Rows;
        public readonly Dictionary<int, T> ById;

        public Table(List<T> rows)
        {
            Rows = rows;
            ById = new Dictionary<int, T>(rows.Count);
            rows.ForEach(row => ById.TryAdd(row.GetID(), row));
        }
    }
}
