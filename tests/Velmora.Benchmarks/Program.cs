/*
 * Runs the chosen benchmarks one after another in order of their names and prints their figures.
 * The arguments are sorted into a quick switch, a range of seeds, things to leave out and
 * beginnings of names. A benchmark that needs a screen where there is none is run by a second
 * process of this program on a virtual one. The exit code is 1 if any of them failed, else 0.
 */
using System.Diagnostics;
using System.Globalization;
using Velmora.Benchmarks;

// Only a lone argument takes this way; the result of the visit becomes the exit code.
if (args is [Arriving.Visit])
{
    return HomeVisit.Run();
}

// "quick" ends within a minute; "100-200" picks runs that are drawn by chance; "-slow" leaves that act out of them;
// any other word picks the benchmarks whose names begin with it.
bool isQuick = args.Contains("quick");
(int First, int End)? seeds = args.Select(arg => arg.Split('-')).FirstOrDefault(arg => arg.Length == 2 && arg.All(part => int.TryParse(part, out _))) is [var first, var end]
    ? (int.Parse(first, CultureInfo.InvariantCulture), int.Parse(end, CultureInfo.InvariantCulture))
    : null;
string[] leftOut = [.. args.Where(arg => arg[0] == '-').Select(arg => arg[1..])];
// Words that begin with a digit are kept out, or "100-200" would be taken for a name and match
// nothing.
string[] wanted = [.. args.Where(arg => arg != "quick" && arg[0] != '-' && !char.IsAsciiDigit(arg[0]))];
// No word means all of them. Case is ignored, so "rest" picks Resting and RestlessEvenings.
var benchmarks = typeof(Benchmark).Assembly.GetTypes()
    .Where(type => type.IsSubclassOf(typeof(Benchmark)) && (wanted.Length == 0 || wanted.Any(word => type.Name.StartsWith(word, StringComparison.OrdinalIgnoreCase))))
    .OrderBy(type => type.Name, StringComparer.Ordinal)
    .Select(type => (Benchmark)Activator.CreateInstance(type)!);

// Only on Linux can the screen be missing here: DISPLAY is then unset or empty.
bool hasScreen = !OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 };
int failed = 0;
foreach (var benchmark in benchmarks)
{
    (benchmark.Seeds, benchmark.LeftOut) = (seeds, leftOut);
    string name = benchmark.GetType().Name;
    if (benchmark.NeedsScreen && !hasScreen)
    {
        failed += RunOnVirtualScreen(name) ? 0 : 1;
        continue;
    }

    // Figures are printed as they arrive, so those before an error are kept, and the next
    // benchmark still runs.
    try
    {
        foreach (var figure in benchmark.Run(isQuick))
        {
            Console.WriteLine(figure);
        }
    }
    catch (Exception error)
    {
        Console.Error.WriteLine($"{name} failed: {error}");
        failed++;
    }
}

return failed == 0 ? 0 : 1;

bool RunOnVirtualScreen(string name)
{
    try
    {
        // Under xvfb-run the child finds DISPLAY set, so it measures by itself and does not start
        // yet another process.
        using var run = Process.Start("xvfb-run", ["-a", "-s", "-screen 0 1600x1500x24 -noreset", Environment.ProcessPath!, name, .. isQuick ? ["quick"] : Array.Empty<string>()]);
        run.WaitForExit();
        return run.ExitCode == 0;
    }
    catch (System.ComponentModel.Win32Exception)
    {
        Console.Error.WriteLine($"{name} is left out: it draws, but there is no screen. Install 'xvfb' or start this on a desktop.");
        // A missing xvfb-run counts as left out, not as failed, and keeps the exit code at 0.
        return true;
    }
}
