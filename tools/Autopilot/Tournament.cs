namespace Autopilot;

/// <summary>Plays many matches, on all cores. Several follow one another in each running game, like the levels of a player.</summary>
public static class Tournament
{
    /// <summary>So many, on every machine.</summary>
    private const int Row = 25;

    /// <returns>All matches of the first level, then those of the next one.</returns>
    public static Match[] Play(IReadOnlyList<int> levels, int games, Player player)
    {
        var matches = new Match[levels.Count * games];
        int rows = (matches.Length + Row - 1) / Row, next = -1;

        // Threads of its own: in the pool everybody else would have to wait for whole matches.
        Task.WaitAll([.. Enumerable.Range(0, Environment.ProcessorCount).Select(_ => Task.Factory.StartNew(PlayRows, TaskCreationOptions.LongRunning))]);
        return matches;

        void PlayRows()
        {
            while (Interlocked.Increment(ref next) is var row && row < rows)
            {
                using var board = new BoardGame();
                for (int i = row * Row; i < Math.Min((row + 1) * Row, matches.Length); i++)
                {
                    matches[i] = Match.Play(board, levels[i / games], i % games, player);
                }
            }
        }
    }
}
