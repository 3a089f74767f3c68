using System.Globalization;
using System.Text.Json;
using Microsoft.Data.Sqlite;
using Velmora.Economy.Wallet;

namespace Velmora.Tests.Family;

/// <summary>What the household's server has of its players, read beside it.</summary>
internal sealed class FamilyServer
{
    /// <summary>How many goods are in each letter. Nothing else brings so many of them.</summary>
    public const int Gift = 1000;

    private readonly string file;

    /// <param name="folder">The server's data folder, before it has begun.</param>
    public FamilyServer(string folder)
    {
        file = Path.Combine(folder, "server.db");
        Directory.CreateDirectory(folder);
        var letters = Letters.ToDictionary(
            static letter => letter.Key,
            static letter => (object)new { title = letter.Key, message = "", rewards = new Dictionary<string, int> { [letter.Key] = Gift } });
        File.WriteAllText(Path.Combine(folder, "letters.json"), JsonSerializer.Serialize(new
        {
            toEverybody = letters.Where(static letter => letter.Key != "block_buster").ToDictionary(),
            toOne = new Dictionary<string, object> { ["connected"] = letters["block_buster"], ["friend-has-come"] = letters["hammer"] },
        }));
    }

    /// <summary>What the letters bring: the server's name for it, and the goods' id.</summary>
    public static IReadOnlyDictionary<string, int> Letters { get; } = new Dictionary<string, int>
    {
        ["hammer"] = GoodsId.Hammer,
        ["cropper"] = GoodsId.Row,
        ["weight"] = GoodsId.Column,
        ["block_buster"] = GoodsId.BigBomb,
    };

    /// <summary>The copies of the saved games, by the players' numbers.</summary>
    public Dictionary<ulong, string> ReadCopies() =>
        Read("SELECT player, json FROM profiles", static row => ((ulong)row.GetInt64(0), row.GetString(1))).ToDictionary(static row => row.Item1, static row => row.Item2);

    /// <summary>How often a letter was taken by any of some players.</summary>
    public int CountClaims(int goods, IEnumerable<ulong> players)
    {
        string name = Letters.First(letter => letter.Value == goods).Key;
        string mail = name == "block_buster" ? "mail LIKE 'connected-%'" : $"mail = '{name}'";
        return Read($"SELECT 1 FROM claims WHERE {mail} AND player IN ({string.Join(',', players.Select(static one => one.ToString(CultureInfo.InvariantCulture)))})", static _ => 1).Count;
    }

    private List<T> Read<T>(string sql, Func<SqliteDataReader, T> readRow)
    {
        var rows = new List<T>();
        if (File.Exists(file))
        {
            using var database = new SqliteConnection($"Data Source={file};Pooling=False;Mode=ReadOnly");
            database.Open();
            using var command = database.CreateCommand();
            command.CommandText = sql;
            using var reader = command.ExecuteReader();
            while (reader.Read())
            {
                rows.Add(readRow(reader));
            }
        }

        return rows;
    }
}
