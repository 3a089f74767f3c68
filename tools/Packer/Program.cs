using System.Diagnostics;
using Packer;
using Packer.Tree;

if (args.Length < 2)
{
    Console.Error.WriteLine("Packer CONTENT OUTPUT [fonts=FOLDER]: packs the content folder for the game.");
    return 2;
}

var time = Stopwatch.StartNew();
try
{
    var tree = new ContentTree(Path.GetFullPath(args[0]));
    if (args.FirstOrDefault(arg => arg.StartsWith("fonts=", StringComparison.Ordinal)) is { } fonts)
    {
        tree.Add("Packaged/Fonts", Directory.GetFiles(fonts["fonts=".Length..], "OpenSans-*Bold.ttf", SearchOption.AllDirectories));
    }

    var mistakes = new PackRun(tree, Path.GetFullPath(args[1])).Run();
    foreach (string mistake in mistakes)
    {
        Console.WriteLine(mistake);
    }

    Console.WriteLine($"Content packed in {time.ElapsedMilliseconds} ms.");
    return mistakes.Count == 0 ? 0 : 1;
}
catch (Mistake mistake)
{
    Console.WriteLine(mistake.Message);
    return 1;
}
catch (AggregateException errors) when (errors.Flatten().InnerExceptions.All(error => error is Mistake))
{
    foreach (var mistake in errors.Flatten().InnerExceptions)
    {
        Console.WriteLine(mistake.Message);
    }

    return 1;
}
