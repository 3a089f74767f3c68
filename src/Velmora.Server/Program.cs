using System.Globalization;
using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Connections;
using Microsoft.Data.Sqlite;
using Velmora.Protocol;
using Velmora.Server;
using Velmora.Server.Alone;

if (Options.TryRead(args) is not { } options)
{
    Console.WriteLine(Options.Usage);
    return 1;
}

if (options.Port > IPEndPoint.MaxPort)
{
    return Refuse($"There is no port {options.Port}: the last one is {IPEndPoint.MaxPort}.");
}

try
{
    // Whoever reads or answers may do so while the server runs.
    using var server = new GameServer(
        options.Folder, options.Secret, static () => DateTime.UtcNow, Console.Error.WriteLine, isAlone: options.Words.Length == 0);
    return await Run(server);
}
catch (IOException error) when (error.InnerException is AddressInUseException)
{
    return Refuse($"Port {options.Port} is taken: perhaps the server runs already. --port chooses another one.");
}
catch (SocketException error)
{
    return Refuse($"Port {options.Port} can't be opened: {error.Message}");
}
catch (Exception error) when (error is IOException or UnauthorizedAccessException or SqliteException)
{
    return Refuse($"The folder {options.Folder} can't be used: {error.Message}");
}

static int Refuse(string sentence)
{
    Console.Error.WriteLine(sentence);
    return 1;
}

async Task<int> Run(GameServer server)
{
    switch (options.Words)
    {
        case ["chats"]:
            var chats = server.Support.Read();
            foreach (var line in chats)
            {
                Console.WriteLine(string.Create(
                    CultureInfo.CurrentCulture,
                    $"{PlayerNumber.Write((ulong)line.Player)}  {line.WrittenAt.ToLocalTime():g}  {(line.IsReply ? "answer" : "player")}: {OnOneLine(line.Text)}"));
            }

            if (chats.Count == 0)
            {
                Console.WriteLine("No player has written yet.");
            }

            return 0;

        case ["events", .. var players]:
            bool hasAny = false;
            foreach (var line in server.Reports.Read())
            {
                string player = line.Player == 0 ? "0" : PlayerNumber.Write((ulong)line.Player);
                if (players.Length == 0 || players.Contains(player))
                {
                    hasAny = true;
                    Console.WriteLine(string.Create(CultureInfo.CurrentCulture, $"{player}  {line.MadeAt.ToLocalTime():G}  {OnOneLine(line.Text)}"));
                }
            }

            if (!hasAny)
            {
                Console.WriteLine(players.Length == 0 ? "No game has reported anything yet." : "Nothing was reported of this player.");
            }

            return 0;

        case ["answer", var player, var text]:
            bool isKnown = PlayerNumber.TryRead(player, out ulong number) && server.Support.TryAnswer((long)number, text);
            Console.WriteLine(isKnown ? "The player finds it in his chat." : "There is no such player.");
            return isKnown ? 0 : 1;

        default:
            await using (var door = await WebDoor.Open(server, $"http://*:{options.Port}"))
            {
                Console.WriteLine($"""
                    The server is open, its data lies in {options.Folder}. Ctrl+C ends it.
                    To let a game play on it, write this into settings.local.json beside README.md in its sources, then start it:

                    """);
                foreach (string address in WebDoor.FindOwnAddresses())
                {
                    Console.WriteLine($$"""  { "ConfigurationController": { "API_Server_URL_Beta": "http://{{address}}:{{options.Port}}" } }""");
                }

                await door.WaitForEnd();
            }

            return 0;
    }
}

// What players write must not pass for another line, nor steer the terminal or turn the direction of writing.
static string OnOneLine(string text) => string.Concat(text.Select(static letter =>
    char.IsControl(letter) || letter is '\u2028' or '\u2029' or (>= '\u202A' and <= '\u202E') or (>= '\u2066' and <= '\u2069') ? ' ' : letter));
