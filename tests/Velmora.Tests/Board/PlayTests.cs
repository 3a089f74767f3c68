using Autopilot;

namespace Velmora.Tests.Board;

public class PlayTests
{
    [Theory]
    [InlineData(Player.Best, 20, 10)]
    [InlineData(Player.Careless, 5, 0)]
    [InlineData(Player.Hasty, 5, 0)]
    public void Every_level_can_be_played_until_it_is_won(Player player, int games, int leastWins)
    {
        var levels = BoardGame.FindLevels();
        Assert.NotEmpty(levels);
        var matches = new Match[levels.Count * games];
        Parallel.For(0, matches.Length, i => matches[i] = Match.Play(levels[i / games], i % games, player));
        Assert.All(matches, static match => Assert.Null(match.Fault));
        Assert.All(matches.Chunk(games), level => Assert.InRange(level.Count(static match => match.IsWon), leastWins, games));
    }
}
