using System.Text.Json;
using Microsoft.Data.Sqlite;

namespace Velmora.Tests.Household;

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
        File.WriteAllText(Path.Combine(folder, "letters.json"), JsonSerializer.Serialize(new
        {
            toEverybody = new[] { "hammer", "cropper", "weight" }.ToDictionary(static gift => gift, CreateLetter),
            toOne = new Dictionary<string, object> { ["connected"] = CreateLetter("block_buster"), ["friend-has-come"] = CreateLetter("rocket") },
        }));
    }

    /// <summary>The copies of the saved games, by the players' numbers.</summary>
    public Dictionary<ulong, string> ReadCopies()
    {
        var copies = new Dictionary<ulong, string>();
        if (File.Exists(file))
        {
            using var database = new SqliteConnection($"Data Source={file};Pooling=False;Mode=ReadOnly");
            database.Open();
            using var command = database.CreateCommand();
            command.CommandText = "SELECT player, json FROM profiles";
            using var reader = command.ExecuteReader();
            while (reader.Read())
            {
                copies.Add((ulong)reader.GetInt64(0), reader.GetString(1));
            }
        }

        return copies;
    }

    private static object CreateLetter(string gift) => new { title = gift, message = "", rewards = new Dictionary<string, int> { [gift] = Gift } };
}
