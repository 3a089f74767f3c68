using Packer;

if (args.Length < 2)
{
    Console.Error.WriteLine("""
        Packer CONTENT OUTPUT [fonts=FOLDER] [watch]

        Packs the content folder for the game. With "watch" it stays and packs again after each change; a running stage shows it at once.
        """);
    return 2;
}

string content = Path.GetFullPath(args[0]);
string output = Path.GetFullPath(args[1]);
string? fonts = args.FirstOrDefault(arg => arg.StartsWith("fonts=", StringComparison.Ordinal))?["fonts=".Length..];
bool isPacked = Job.Run(content, output, fonts);
if (!args.Contains("watch"))
{
    return isPacked ? 0 : 1;
}

using var watcher = new FileSystemWatcher(content) { IncludeSubdirectories = true };
while (true)
{
    watcher.WaitForChanged(WatcherChangeTypes.All);

    // Editors write in several steps.
    while (!watcher.WaitForChanged(WatcherChangeTypes.All, 50).TimedOut)
    {
    }

    Job.Run(content, output, fonts);
}
