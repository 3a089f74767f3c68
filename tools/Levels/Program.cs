/*
 * Reads the sketches, has Workshop write the level files and tables, and gives 0 on success, 1 on
 * a FormatException and 2 on a wrong number of arguments.
 */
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
    string head = File.ReadAllText(args[0]).Split("\n== ")[0];
    // The line on which CELLS stands: with three lines before it, 3 + 1 = 4.
    int cells = head.Split("\nCELLS")[0].Split('\n').Length + 1;
    if (Sign.All.Values.Select(static sign => sign.Piece).FirstOrDefault(piece => !head.Contains(piece, StringComparison.Ordinal)) is { } untold)
    {
        throw new FormatException($"{args[0]}({cells}): error: CELLS doesn't say what the sign of {untold} is.");
    }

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
