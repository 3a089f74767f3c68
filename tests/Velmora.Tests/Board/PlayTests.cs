/*
 * Lets five kinds of player play the found levels and checks that no match has a fault and that
 * enough of them are won.
 */
using Autopilot;

namespace Velmora.Tests.Board;

public class PlayTests
{
    [Theory]
    [InlineData(Player.Best, 15, .7)]
    [InlineData(Player.Automatic, 5, .5)]
    [InlineData(Player.Careless, 3, 0)]
    [InlineData(Player.Hasty, 3, 0)]
    [InlineData(Player.Lavish, 3, 0)]
    public void Every_level_can_be_played_until_it_is_won(Player player, int games, double leastWins)
    {
        var levels = BoardGame.FindLevels();
        Assert.NotEmpty(levels);
        var matches = Tournament.Play(levels, games, player);
        Assert.All(matches, static match => Assert.Null(match.Fault));
        // The cast keeps the fraction: 7 wins in 10 matches give .7, where whole numbers would
        // give 0.
        Assert.InRange(matches.Count(static match => match.IsWon) / (double)matches.Length, leastWins, 1);
    }
}
