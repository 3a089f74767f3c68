using Levels;

if (args.Length != 2)
{
    Console.Error.WriteLine("""
        Levels SKETCHES CONTENT

        Turns the sketches into the game's level files, and says in the level table which of them each level plays.
        Sketches with pieces for which there is no template yet are left out.
        """);
    return 2;
}

try
{
    var sketches = Sketch.ReadAll(args[0]);
    var workshop = new Workshop(args[1]);
    var made = sketches.Where(workshop.CanMake).ToList();
    made.ForEach(workshop.Make);
    workshop.WriteTable(sketches, made);
    Console.WriteLine($"{made.Count} of {sketches.Count} levels: {string.Join(", ", made.Select(sketch => sketch.Number))}");
    return 0;
}
catch (FormatException fault)
{
    Console.Error.WriteLine(fault.Message);
    return 1;
}
