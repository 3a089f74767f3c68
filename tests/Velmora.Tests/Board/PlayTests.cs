using Velmora.Level.Rules;

namespace Velmora.Tests.Board;

public class PlayTests
{
    [Fact]
    public void A_level_plays_itself_to_an_end()
    {
        using var board = new BoardGame(() => Designs.Create());
        var show = new Ends();
        LevelShow.current = show;
        board.Game.RunUntil(
            () =>
            {
                if (show.Result == null)
                {
                    BoardGame.Rule.Control();
                }

                return show.Result != null;
            },
            atMost: 600);
        Assert.Empty(board.Game.Host.Errors);
    }

    private sealed class Ends : LevelShow
    {
        public string? Result { get; private set; }

        public override void ShowWin() => Result = "won";

        public override void ShowRetry() => Result = "lost";

        public override void ShowRestart() => Result = "stuck";
    }
}
