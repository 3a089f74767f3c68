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
        Parallel.For(0, (matches.Length + Row - 1) / Row, row =>
        {
            using var board = new BoardGame();
            for (int i = row * Row; i < Math.Min((row + 1) * Row, matches.Length); i++)
            {
                matches[i] = Match.Play(board, levels[i / games], i % games, player);
            }
        });
        return matches;
    }
}
