using System.Diagnostics;
using Autopilot;
using Ostrel.Windowless;
using Velmora.ClientCore.GameEvents;
using Velmora.Level.Loading;
using Velmora.StartUp;

namespace Velmora.Benchmarks;

/// <summary>How fast levels are played without a window, on all cores, and how much work it is to set one up.</summary>
public sealed class Autoplaying : Benchmark
{
    public override IEnumerable<Figure> Run(bool isQuick)
    {
        double[] loads = [.. Enumerable.Range(0, isQuick ? 3 : 9).Select(static _ => LoadLevel()).Order()];
        yield return new Figure("level.load-ms", loads[loads.Length / 2], "ms");

        var levels = BoardGame.FindLevels();
        int games = isQuick ? 10 : 50;
        Tournament.Play(levels[..1], 1, Player.Best);
        long start = Stopwatch.GetTimestamp();
        var matches = Tournament.Play(levels, games, Player.Best);
        double seconds = Stopwatch.GetElapsedTime(start).TotalSeconds;
        yield return new Figure("autopilot.moves-per-second", matches.Sum(static match => match.Moves) / seconds, "moves/s");
        yield return new Figure("soak.levels-per-minute", matches.Length / seconds * 60, "levels/min");
    }

    /// <returns>The time that the game works from the player's wish until the board stands; waiting for the cover to close doesn't count.</returns>
    private static double LoadLevel()
    {
        using var game = new WindowlessGame(Ostrel.Resources.ContentLocation.Find());
        VelmoraGame.Prepare();
        GameInit.RunAtOnce();

        bool stands = false;
        EventManager.Subscribe(EventManagerType.LevelCreated, _ => stands = true);
        long start = Stopwatch.GetTimestamp();
        LevelsManager.Instance.StartLevel(1);
        while (!stands)
        {
            game.Frame();
        }

        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }
}
