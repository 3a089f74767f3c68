using System.Diagnostics;
using System.Globalization;

namespace Velmora.Benchmarks;

/// <summary>Starts the game as somebody who has played before: how long he waits for the door, and for his room if he goes in at once.</summary>
public sealed class Arriving : Benchmark
{
    /// <summary>With this word alone the program is such a player.</summary>
    public const string Visit = "visit-home";

    public override bool NeedsScreen => true;

    public override IEnumerable<Figure> Run(bool isQuick)
    {
        string data = Directory.CreateTempSubdirectory("velmora-").FullName;
        try
        {
            Play(data);
            var visits = Enumerable.Range(0, isQuick ? 3 : 9).Select(_ => Play(data)).ToList();
            yield return new Figure("start.door-s", GetMiddle(visits, "door"), "s");
            yield return new Figure("start.home-s", GetMiddle(visits, "home"), "s");
        }
        finally
        {
            Directory.Delete(data, recursive: true);
        }
    }

    private static double GetMiddle(List<Dictionary<string, double>> visits, string place) =>
        visits.Select(visit => visit[place]).Order().ElementAt(visits.Count / 2);

    private static Dictionary<string, double> Play(string data)
    {
        var start = new ProcessStartInfo(Environment.ProcessPath!, Visit) { RedirectStandardOutput = true, Environment = { ["XDG_DATA_HOME"] = data } };
        using var game = Process.Start(start)!;
        string[] lines = game.StandardOutput.ReadToEnd().Split('\n');
        game.WaitForExit();
        return lines.Select(static line => line.Split(' '))
            .Where(static words => words is ["door" or "home", _])
            .ToDictionary(static words => words[0], static words => double.Parse(words[1], CultureInfo.InvariantCulture));
    }
}
