using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Velmora.Tests.Household;

/// <summary>What the household's server has of its players, read beside it.</summary>
internal sealed class FamilyServer
{
    /// <summary>How many goods are in each letter. Nothing else brings so many of them.</summary>
    public const int Gift = 1000;

    private readonly string file;
    private readonly Dictionary<ulong, (string Json, Possessions Things)> copies = [];

    /// <param name="folder">The server's data folder, before it has begun.</param>
    public FamilyServer(string folder)
    {
        file = Path.Combine(folder, "server.db");
        Directory.CreateDirectory(folder);
        File.WriteAllText(Path.Combine(folder, "letters.json"), JsonSerializer.Serialize(new
        {
            toEverybody = new[] { "hammer", "cropper", "weight" }.ToDictionary(static gift => gift, CreateLetter),
            toOne = new Dictionary<string, object> { ["connected"] = CreateLetter("block_buster"), ["friend-has-come"] = CreateLetter("rocket") },
        }));
    }

    /// <summary>What is in the copies of the saved games, by the players' numbers.</summary>
    public IReadOnlyDictionary<ulong, Possessions> ReadCopies()
    {
        foreach (var (player, json) in Read("SELECT player, json FROM profiles"))
        {
            if (!copies.TryGetValue(player, out var known) || known.Json != json)
            {
                copies[player] = (json, Possessions.Read(json));
            }
        }

        return copies.ToDictionary(static copy => copy.Key, static copy => copy.Value.Things);
    }

    /// <summary>The letters that players have asked for, and will never see again.</summary>
    public IEnumerable<(ulong Player, string Letter)> ReadClaims() => Read("SELECT player, mail FROM claims").Select(static row => (row.Key, row.Value));

    private static object CreateLetter(string gift) => new { title = gift, message = "", rewards = new Dictionary<string, int> { [gift] = Gift } };

    private List<KeyValuePair<ulong, string>> Read(string sql)
    {
        var rows = new List<KeyValuePair<ulong, string>>();
        if (File.Exists(file))
        {
            using var database = new SqliteConnection($"Data Source={file};Pooling=False;Mode=ReadOnly");
            database.Open();
            using var command = database.CreateCommand();
            command.CommandText = sql;
            using var reader = command.ExecuteReader();
            while (reader.Read())
            {
                rows.Add(new((ulong)reader.GetInt64(0), reader.GetString(1)));
            }
        }

        return rows;
    }
}
