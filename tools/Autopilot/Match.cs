using Ostrel.Hosting;
using Ostrel.Windowless;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Level.Loading;
using Velmora.Level.Session;
using Velmora.Pieces.Blockers;

namespace Autopilot;

/// <summary>One level, played once from the first tap to the win.</summary>
/// <param name="Moves">How many moves it took.</param>
/// <param name="Limit">How many the level gives.</param>
/// <param name="Fault">What went wrong, if anything.</param>
public sealed record Match(int Moves, int Limit, string? Fault)
{
    /// <summary>Seconds without a move after which something must be wrong.</summary>
    private const double LongestMove = 60;

    /// <summary>Whoever needs so many times the level's moves will never win.</summary>
    private const int MostRounds = 40;

    public bool IsWon => Fault == null && Moves <= Limit;

    /// <summary>Plays a level of the table. The same matches, one after another in a game, always go the same way.</summary>
    internal static Match Play(BoardGame board, int level, int seed, Player player)
    {
        Dice.Restart(seed);
        var witness = new Witness();
        LevelsManager.Instance.loadLevel(level);
        var design = LevelsManager.Instance.currLevelDesign ?? throw new InvalidOperationException($"There is no level {level}.");
        if (player == Player.Lavish)
        {
            Hand.TakeBoosters();
        }

        board.Start(design, witness);

        var hand = new Hand(player);
        string? fault = null;
        int used = 0;
        int lines = 0;
        double idle = 0;
        while (fault == null && !witness.HasWon)
        {
            var rule = BoardGame.Rule;
            hand.Play(rule);
            board.Game.Frame();
            idle = rule.UsedMoves == used ? idle + 1 / 60d : 0;
            used = rule.UsedMoves;
            if (used > design.movesCount && ILiveContent.Contains<Slime>())
            {
                // After its last move a level ends, and slime may smother what is left of the board.
                board.Restart();
                return new Match(used, design.movesCount, null);
            }

            fault = witness.IsStuck ? "no shuffle helps"
                : idle > LongestMove ? $"nothing happens any more in the mode {rule.GetMode()}"
                : used > design.movesCount * MostRounds ? "it can't be won"
                : FindError(board.Game.Host, ref lines);
        }

        fault ??= FindRest();
        board.Game.Host.Lines.Clear();
        if (fault != null)
        {
            board.Restart();
        }

        return new Match(witness.MovesToWin ?? used, design.movesCount, fault);
    }

    /// <summary>Looks through the log when it has grown.</summary>
    private static string? FindError(WindowlessHost host, ref int lines)
    {
        if (host.Lines.Count == lines)
        {
            return null;
        }

        lines = host.Lines.Count;
        return host.Errors.FirstOrDefault();
    }

    /// <summary>Nothing may be left of a level that has ended.</summary>
    private static string? FindRest() =>
        Slot.all.Count + ILiveContent.all.Count + ISlotContent.gravityLockers.Count == 0
            && !SessionInfo.current.isPlaying ? null : "something is left on the board";
}
