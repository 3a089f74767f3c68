/*
 * Turns the command line into a command and its settings, or into null when a part of it is wrong.
 * The words before the first "--" make the command; the rest is read as pairs of name and value,
 * with defaults for missing names.
 */
using System.Globalization;
using Velmora.Protocol;

namespace Velmora.Server.Alone;

/// <summary>What whoever starts the server wants of it.</summary>
internal sealed class Options
{
    public const string Usage = """
        Velmora.Server [--port N] [--data FOLDER] [--secret TEXT]
            lets the games of a household play on one server
        Velmora.Server chats [--data FOLDER]
            lists what players have written to the support
        Velmora.Server answer PLAYER "TEXT" [--data FOLDER]
            answers one of them
        Velmora.Server events [PLAYER] [--data FOLDER]
            lists what players have done, as their games have reported it

        Without --data they all mean the same folder below the user's own data. A folder "Server" beside a player's saved game
        belongs to the server inside that game.
        """;

    /// <summary>
    /// Empty when the server is to run; otherwise the command and its arguments.
    /// </summary>
    public required string[] Words { get; init; }

    public required int Port { get; init; }

    public required string Folder { get; init; }

    /// <summary>Shared with the games: their setting "API_Server_Secret_Beta".</summary>
    public required string Secret { get; init; }

    /// <summary>Null when the words make no sense.</summary>
    public static Options? TryRead(string[] args)
    {
        string[] words = [.. args.TakeWhile(static word => !word.StartsWith("--", StringComparison.Ordinal))];
        // A last name without a value is paired with itself here; the parity check below turns it
        // away. Of a repeated name the last value counts.
        var settings = args.Skip(words.Length).Chunk(2).ToLookup(static pair => pair[0], static pair => pair[^1]);
        string Get(string name, string missing) => settings[name].LastOrDefault(missing);

        string own = Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Velmora.Server");
        // After "--port 80 --data" three arguments are left over, an odd number, so the result is
        // null.
        bool isRight = words is [] or ["chats"] or ["events", ..] or ["answer", _, _]
            && settings.All(static setting => setting.Key is "--port" or "--data" or "--secret" && setting.Last().Length > 0)
            && (args.Length - words.Length) % 2 == 0;
        // The port takes digits only: a sign or a space in it gives null as well.
        return !(int.TryParse(Get("--port", "5180"), NumberStyles.None, CultureInfo.InvariantCulture, out int port) && isRight) ? null : new Options
        {
            Words = words,
            Port = port,
            Folder = Path.GetFullPath(Get("--data", own)),
            Secret = Get("--secret", DevelopmentSecret.Value),
        };
    }
}
