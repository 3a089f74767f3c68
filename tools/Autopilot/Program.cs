/*
 * Plays each chosen level with each chosen player and prints one row per level, then speed and
 * faults. Tournament.Play does the playing; the exit code is 2 for bad arguments, 1 if any match
 * had a fault, otherwise 0.
 */
using System.Diagnostics;
using Autopilot;

if (Options.TryRead(args) is not { } options)
{
    Console.Error.WriteLine(Options.Usage);
    return 2;
}

var levels = BoardGame.FindLevels().Where(level => level >= options.First && level <= options.Last).ToList();
Console.WriteLine($"{"level",5} {"moves",5}  {string.Join("  ", options.Players.Select(static player => $"{player,8}: won, moves"))}");
var clock = Stopwatch.StartNew();
long moves = 0;
int faults = 0;
foreach (int level in levels)
{
    var row = new List<string>();
    int limit = 0;
    foreach (var player in options.Players)
    {
        var matches = Tournament.Play([level], options.Games, player);
        // The second figure is the median of moves, won or not: with 100 games, entry 50 of the
        // sorted counts.
        row.Add($"{matches.Count(static match => match.IsWon) * 100.0 / matches.Length,13:F1} % {matches.Select(static match => match.Moves).Order().ElementAt(matches.Length / 2),6}");
        limit = matches[0].Limit;
        moves += matches.Sum(static match => (long)match.Moves);
        // Only one level is played per call, so the index of a match is also its seed.
        foreach (var (seed, match) in matches.Index().Where(static entry => entry.Item.Fault != null))
        {
            faults++;
            Console.WriteLine($"Level {level}, seed {seed}, {player}: {match.Fault}");
        }
    }

    Console.WriteLine($"{level,5} {limit,5}  {string.Join("  ", row)}");
}

Console.WriteLine($"{moves / clock.Elapsed.TotalSeconds:F0} moves a second; {faults} faults");
return faults == 0 ? 0 : 1;
