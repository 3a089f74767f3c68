using Ostrel.Desktop;
using Stage;

var options = Options.Read(args);
if (options.Name.Length == 0)
{
    Console.WriteLine("""
        Stage NAME [--shot FILE.png] [--at SECONDS[,SECONDS…]] [--size WIDTHxHEIGHT] [--tap X,Y[@SECONDS]]… [--long]

        Opens a sample, a template, a picture, "scene:NAME" or "level:NUMBER" alone: in a window, or into a picture.
        With --long all texts are a third longer, as in other languages.
        Samples:
        """);
    foreach (var sample in Curtain.Samples)
    {
        Console.WriteLine($"  {sample.Name,-20}{((Sample)Activator.CreateInstance(sample)!).About}");
    }

    return 1;
}

if (options.Shot != null)
{
    return Photographer.Shoot(options);
}

using var host = new RaylibHost("Velmora Stage");
host.Run(() => Curtain.OpenAndWatch(options));
return 0;
