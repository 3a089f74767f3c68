/*
 * Runs the game server, or does one task on its data and ends. With words in the options, Read
 * hands them to a Clerk over the folder's data. Without them, Serve takes the claim on the folder,
 * opens the GameServer and then the WebDoor, and waits. Both give the exit code, and Refuse turns
 * a foreseen failure into one sentence on the error stream and a 1.
 */
using System.Net;
using System.Net.Sockets;
using Microsoft.AspNetCore.Connections;
using Microsoft.Data.Sqlite;
using Velmora.Server;
using Velmora.Server.Alone;

if (Options.TryRead(args) is not { } options)
{
    Console.WriteLine(Options.Usage);
    return 1;
}

try
{
    // A taken port is an IOException, too, so its catch has to stand before the last one, which
    // would blame the folder.
    return options.Words.Length > 0 ? Read() : await Serve();
}
catch (IOException error) when (error.InnerException is AddressInUseException)
{
    return Refuse($"Port {options.Port} is taken by another program. --port chooses another one.");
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

// Whoever reads or answers may do so while the server runs.
int Read()
{
    if (!GameServer.HasData(options.Folder))
    {
        return Refuse($"No server has ever run with the folder {options.Folder}.");
    }

    // Read takes no claim, so a serving process may have the same folder open; isAlone: false says
    // so.
    using var server = new GameServer(options.Folder, options.Secret, static () => DateTime.UtcNow, Console.Error.WriteLine, isAlone: false);
    return new Clerk(server).Do(options.Words) ? 0 : 1;
}

async Task<int> Serve()
{
    if (options.Port > IPEndPoint.MaxPort)
    {
        return Refuse($"There is no port {options.Port}: the last one is {IPEndPoint.MaxPort}.");
    }

    // Declared first and so disposed last: the folder is given up only after door and server have
    // closed.
    using var claim = Claim.TryTake(options.Folder);
    if (claim == null)
    {
        return Refuse($"The server runs already with the folder {options.Folder}.");
    }

    using var server = new GameServer(options.Folder, options.Secret, static () => DateTime.UtcNow, Console.Error.WriteLine);
    await using var door = await WebDoor.Open(server, $"http://*:{options.Port}");
    Console.WriteLine($"""
        The server is open, its data lies in {options.Folder}. Ctrl+C ends it.
        To let a game play on it, write one of these lines into settings.local.json beside README.md in its sources, then start it.
        The last one is only for games on this machine:

        """);
    foreach (string address in WebDoor.FindOwnAddresses())
    {
        Console.WriteLine($$"""  { "ConfigurationController": { "API_Server_URL_Beta": "http://{{address}}:{{options.Port}}" } }""");
    }

    await door.WaitForEnd();
    return 0;
}
