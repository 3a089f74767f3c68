using System.Globalization;
using Velmora.Protocol;
using Velmora.Server;
using Velmora.Server.Alone;

if (Options.TryRead(args) is not { } options)
{
    Console.WriteLine(Options.Usage);
    return 1;
}

using var server = new GameServer(options.Folder, options.Secret, static () => DateTime.UtcNow, Console.Error.WriteLine);
switch (options.Words)
{
    case ["chats"]:
        var chats = server.Support.Read();
        foreach (var line in chats)
        {
            Console.WriteLine(string.Create(
                CultureInfo.CurrentCulture, $"{PlayerNumber.Write((ulong)line.Player)}  {line.WrittenAt.ToLocalTime():g}  {(line.IsReply ? "answer" : "player")}: {line.Text}"));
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
                Console.WriteLine(string.Create(CultureInfo.CurrentCulture, $"{player}  {line.MadeAt.ToLocalTime():G}  {line.Text}"));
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
