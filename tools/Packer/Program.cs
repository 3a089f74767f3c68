/*
 * Reads an order and two folders from the arguments, takes folders that aren't given from the
 * settings of the build, and then publishes, fills a server folder or packs. Without an order it
 * packs once and ends; with "watch" it packs again after each change until it is stopped. The exit
 * code is 0 for success, 1 for a failed job and 2 for a wrong number of folders.
 */
using Packer;

// Without folders it packs the game's own content, as the build has written it down.
string? order = Array.Find(args, static arg => arg is "watch" or "publish" or "serve");
// The order may stand before, between or behind the folders.
string[] folders = [.. args.Where(arg => arg != order)];
string? fonts = folders.Length == 0 ? ReadSetting("Fonts") : null;
// A single folder with "serve" is the server's, so the packed content is put before it.
folders = (order, folders.Length) switch
{
    ("serve", 1) => [ReadSetting("PackedContent"), .. folders],
    (not "serve", 0) => [ReadSetting("Content"), ReadSetting("PackedContent")],
    _ => folders,
};
if (folders.Length != 2)
{
    Console.Error.WriteLine("""
        Packer [CONTENT OUTPUT] [watch]
        Packer CONTENT OUTPUT publish
        Packer [PACKED] SERVER serve

        Packs a content folder, or that of the game. With "watch" it stays and packs again after each change; a running stage shows it at once.
        With "publish" it takes out of a copy of the packed content what only the developer's own game should have.
        With "serve" it puts packed content, or that of the game, into the folder of a content server.
        """);
    return 2;
}

string content = Path.GetFullPath(folders[0]);
string output = Path.GetFullPath(folders[1]);
if (order == "publish")
{
    return Job.Publish(content, output) ? 0 : 1;
}

if (order == "serve")
{
    ServerFolder.Fill(content, output);
    return 0;
}

bool isPacked = Job.Run(content, output, fonts);
if (order == null)
{
    return isPacked ? 0 : 1;
}

if (Console.IsInputRedirected)
{
    // It goes with the program that has started it.
    new Thread(static () =>
    {
        // This returns only when the other side closes the input, which also happens when that
        // program ends.
        Console.In.ReadToEnd();
        Environment.Exit(0);
    }).Start();
}

using var watcher = new FileSystemWatcher(content) { IncludeSubdirectories = true };
while (true)
{
    watcher.WaitForChanged(WatcherChangeTypes.All);

    // Editors write in several steps.
    while (!watcher.WaitForChanged(WatcherChangeTypes.All, 50).TimedOut)
    {
    }

    // The result isn't looked at: after a failed run it waits for the next change.
    Job.Run(content, output, fonts);
}

static string ReadSetting(string name) => (string)AppContext.GetData(name)!;
