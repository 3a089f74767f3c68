/*
 * Starts the stage from the command line and chooses between three ways: listing what can be
 * opened, recording without a window, or showing a window. Options.Read decides which by what it
 * finds in the arguments, and the chosen way returns the exit code.
 */
using System.Diagnostics;
using Ostrel.Desktop;
using Stage;
using Stage.Boards;
using Stage.Rooms;

try
{
    var options = Options.Read(args);
    // Without a name the list is printed, even if other options were given, and that counts as
    // success.
    return options.Name.Length == 0 ? ListNames()
        : options.IsRecorded ? Photographer.Shoot(options)
        : OpenWindow(options);
}
catch (Exception mistake) when (mistake is FormatException or FileNotFoundException)
{
    // Only a malformed value or an unknown name is told as a plain message with exit code 1; other
    // exceptions pass through.
    Console.Error.WriteLine(mistake.Message);
    return 1;
}

static int ListNames()
{
    Console.WriteLine("""
        Stage NAME [--shot FILE.png] [--film FILE.png [--part LEFT,TOP,WIDTH,HEIGHT]] [--sound FILE.wav] [--at SECONDS[,SECONDS…]] [--size WIDTHxHEIGHT] [--tap X,Y[@SECONDS]]… [--play] [--plan] [--long]

        Opens a sample, a popup, a template, a picture, "scene:NAME", "level:NUMBER", "lesson:LEVEL", "board:NAME", "room:NAME", "furniture:ROOM:STYLE", "home:STATE", "event:STATE", "gift:STATE" or "social:STATE" alone: in a window, or into a picture.
        On a board the space bar plays it again, left and right lead to the others, down is slow motion. Pictures count from its first tap.
        A film is one picture of all the moments, small and side by side; it can show a part of the window alone.
        "home:finished" may be followed by a room and a style, as in "home:finished:kitchen:2".
        A room may be followed by one of its looks, as in "room:kitchen:2": old, 1, 2, 3 or mix. Left and right lead to other rooms, up and down to other looks.
        Furniture such as "furniture:kitchen:fridge_02" stands alone, as the picture shows it among which players choose; that one is 256x256.
        With --sound what is heard up to the last of the moments goes into a file, and a list says what it was.
        With --play a level makes the best moves by itself.
        With --plan a board shows where pieces come in, and the signs of its cells: G generator, T teleport, H holder, I toys fall in.
        With --long all texts are a third longer, as in other languages.
        Samples:
        """);
    foreach (var sample in Curtain.Samples)
    {
        // Each sample is created just to ask for its text, so it needs a constructor without
        // parameters.
        Console.WriteLine($"  {sample.Name,-20}{((Sample)Activator.CreateInstance(sample)!).About}");
    }

    Console.WriteLine($"Boards:\n  {string.Join(", ", Demonstration.Boards.Select(static board => board.Name))}");
    // Cuts off the chapter number, "1002_kitchen" to "kitchen", which is the form
    // RoomPage.GetIndex looks for.
    Console.WriteLine($"Rooms:\n  {string.Join(", ", RoomPage.Folders.Select(static folder => folder[(folder.IndexOf('_') + 1)..]))}");
    Console.WriteLine($"Home:\n  {string.Join(", ", HomeStates.Names)}");
    Console.WriteLine($"Events:\n  {string.Join(", ", EventStates.Names)}");
    Console.WriteLine($"Social:\n  {string.Join(", ", SocialStates.Names)}");
    Console.WriteLine($"Gifts:\n  {string.Join(", ", GiftStates.Names)}");
    return 0;
}

// The packer is sought in a folder named like the last one of this program's own path. The
// separator at the end has to be trimmed first, or GetFileName would return an empty string.
static int OpenWindow(Options options)
{
    // What is saved in the content folder from now on is packed at once, and then shown.
    string packer = Path.Combine(AppContext.BaseDirectory, "../../Packer", Path.GetFileName(Path.TrimEndingDirectorySeparator(AppContext.BaseDirectory)), "Packer.dll");
    // The redirected input gives the packer a pipe from this process instead of the console's
    // keys.
    using var packing = Process.Start(new ProcessStartInfo("dotnet", [packer, "watch"]) { RedirectStandardInput = true });
    using var host = new RaylibHost("Velmora Stage");
    // The scene is opened from within Run, not before it.
    host.Run(() => Curtain.OpenAndWatch(options));
    return 0;
}
