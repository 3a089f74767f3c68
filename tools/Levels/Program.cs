using Levels;

if (args.Length != 2)
{
    Console.Error.WriteLine("""
        Levels SKETCHES CONTENT

        Turns the sketches into the game's level files, and lists them in the level table.
        """);
    return 2;
}

try
{
    var sketches = Sketch.ReadAll(args[0]);
    new Workshop(args[1]).Make(sketches);
    Console.WriteLine($"{sketches.Count} levels");
    return 0;
}
catch (FormatException fault)
{
    Console.Error.WriteLine(fault.Message);
    return 1;
}
