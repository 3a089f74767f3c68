/*
 * Starts the desktop game as a process of its own, reads from its output when the first picture
 * came, then notes its memory and kills it. Play does this once; Run repeats it over one temporary
 * data folder and reports the median time and the largest memory.
 */
using System.Diagnostics;
using System.Globalization;
using System.Text.RegularExpressions;

namespace Velmora.Benchmarks;

/// <summary>
/// Starts the game as a player does, the second time on this machine: how long he waits for the first picture, and how much
/// memory the game has when everything is loaded.
/// </summary>
public sealed partial class Starting : Benchmark
{
    public override bool NeedsScreen => true;

    public override IEnumerable<Figure> Run(bool isQuick)
    {
        string data = Directory.CreateTempSubdirectory("velmora-").FullName;
        try
        {
            // Leaves its data in the folder for the runs that count; its own figures are dropped.
            Play(data);
            // ToList makes the runs happen once. Without it, each query below would start the game
            // anew. Of nine sorted times the fifth is taken, of three the second.
            var runs = Enumerable.Range(0, isQuick ? 3 : 9).Select(_ => Play(data)).ToList();
            yield return new Figure("start.first-frame-s", runs.Select(run => run.FirstFrame).Order().ElementAt(runs.Count / 2), "s");
            yield return new Figure("memory.mb", runs.Max(run => run.Megabytes), "MB");
        }
        finally
        {
            Directory.Delete(data, recursive: true);
        }
    }

    private static (double FirstFrame, double Megabytes) Play(string data)
    {
        // Expects the game built beside the benchmarks, in a folder that differs only in the
        // project's name.
        string folder = AppContext.BaseDirectory.Replace("Velmora.Benchmarks", "Velmora.Desktop", StringComparison.Ordinal);
        var start = new ProcessStartInfo(Path.Combine(folder, OperatingSystem.IsWindows() ? "Velmora.Desktop.exe" : "Velmora.Desktop"))
        {
            RedirectStandardOutput = true,
            Environment = { ["XDG_DATA_HOME"] = data },
        };
        using var game = Process.Start(start)!;
        try
        {
            // ReadLine gives null when the game closes its output, which leads to the exception
            // below.
            while (game.StandardOutput.ReadLine() is { } line)
            {
                if (FirstPicture().Match(line) is { Success: true } match)
                {
                    // Leaves time for loading after the first picture. Refresh then drops the
                    // values the process object has cached, so that the memory is read anew.
                    Thread.Sleep(TimeSpan.FromSeconds(3));
                    game.Refresh();
                    return (double.Parse(match.Groups[1].Value, CultureInfo.InvariantCulture), game.WorkingSet64 / 1e6);
                }
            }

            throw new InvalidOperationException("The game ended before it showed anything.");
        }
        finally
        {
            game.Kill();
            // Kill does not wait, and the next run or the deletion of the folder must not meet a
            // game still running.
            game.WaitForExit();
        }
    }

    [GeneratedRegex(@"first picture shows after ([\d.]+) s")]
    private static partial Regex FirstPicture();
}
