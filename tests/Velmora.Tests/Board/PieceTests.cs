/*
 * Checks what different blows do to the pieces of the board, and that a piece which fails or
 * vanishes doesn't block the game. The large table plays seven boards for each piece: Hit builds a
 * board, strikes once, lets it settle and returns the lost layers together with the count of the
 * goal. The other tests cover pieces with few settings, pieces that nothing destroys, and pieces
 * that end in the middle of their work. They share the static board in Slot.all, which belongs to
 * the game created last, so each game is disposed before the next one begins.
 */
using Autopilot;
using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Traits;
using Velmora.ClientCore.Geometry;
using Velmora.Level.Goals;
using Velmora.Level.Session;
using Velmora.Pieces.Blockers;

namespace Velmora.Tests.Board;

public class PieceTests
{
    /// <summary>
    /// The struck piece lies here on each board that Hit plays; for a piece of four cells this is
    /// the upper left one.
    /// </summary>
    private static readonly int2 Place = new(2, 2);

    /// <summary>
    /// A red piece, the goal that counts it, and what each cause takes: how many layers, and how many pieces the goal counts.
    /// The causes are a red group beside it, a purple one, one that touches it with three tiles, a blast, two blasts, a booster,
    /// and the red group while it lies in a cage.
    /// </summary>
    public static TheoryData<string, string, string, string> Pieces => new()
    {
        { "#4", "Box", "1 1 1 1 2 1 0", "0 0 0 0 0 0 0" },
        { "#1", "Box", "1 1 1 1 1 1 0", "1 1 1 1 1 1 0" },
        { "I", "IngredientChip", "0 0 0 0 0 0 0", "0 0 0 0 0 0 0" },
        { "J", "BigIngredientChip", "0 0 0 0 0 0 0", "0 0 0 0 0 0 0" },
        { "O1", "StoneChip", "0 0 1 1 1 1 0", "0 0 1 1 1 1 0" },
        { "R", "RainbowHorseChip", "0 0 0 1 1 1 0", "0 0 0 1 1 1 0" },
        { "N", "RainbowSheep", "0 0 0 1 2 1 0", "0 0 0 0 0 0 0" },
        { "T", "TriggerChip", "1 1 3 1 2 1 0", "1 1 3 1 2 1 0" },
        { "K", "CanTower", "1 1 3 2 4 1 0", "1 1 3 2 4 1 0" },
        { "S", "SodaBottle", "1 1 1 1 2 1 0", "1 1 1 1 2 1 0" },
        { "G", "GlassPile", "1 1 1 1 1 1 0", "1 1 1 1 1 1 0" },
        { ".~2", "Glass", "0 0 0 1 2 1 0", "0 0 0 0 1 0 0" },
        { ".+r2", "LockBlock", "1 0 1 1 2 1 0", "0 0 0 0 1 0 0" },
        { ".u", "Bubble", "0 0 0 1 1 1 0", "0 0 0 1 1 1 0" },
        { "h", "Honey", "1 1 1 1 1 1 0", "1 1 1 1 1 1 0" },
        { "P", "HoneyPot", "1 1 1 1 1 1 0", "1 1 1 1 1 1 0" },
        { "X", "IronBox", "0 0 0 1 1 1 0", "0 0 0 1 1 1 0" },
        { ".=", "Ice", "1 1 1 1 1 1 0", "1 1 1 1 1 1 0" },
        { "s", "Slime", "1 1 1 1 1 1 0", "1 1 1 1 1 1 0" },
        { "@4", "BalloonChip", "1 1 3 1 2 1 0", "0 0 0 0 0 0 0" },
        { "@2", "BalloonChip", "1 1 2 1 2 1 0", "0 0 1 0 1 0 0" },
        { "*r", "ColorBalloon", "1 0 1 1 1 1 0", "1 0 1 1 1 1 0" },
        { "$r2", "ColorBox", "1 0 2 1 2 1 0", "0 0 1 0 1 0 0" },
        { "?r", "DiscolorElement", "1 0 1 1 1 1 0", "1 0 1 1 1 1 0" },
        { "!3", "Bulb", "1 1 1 1 2 1 0", "0 0 0 0 0 0 0" },
        { "M1", "Watermelon", "1 1 1 1 1 1 0", "1 1 1 1 1 1 0" },
        { "E", "Egg", "1 1 1 1 2 1 0", "0 0 0 0 1 0 0" },
        { "Q", "Shell", "0 0 0 0 1 0 0", "0 0 0 0 1 0 0" },
    };

    [Theory, MemberData(nameof(Pieces))]
    public void A_piece_loses_layers_and_counts(string piece, string goal, string lost, string counted)
    {
        // These pieces cover four cells. The sketch marks the other three with "&", so the cell to
        // the right and the two below can't hold anything else.
        bool isBig = "JKNS".Contains(piece[0]);
        string below = isBig ? "& &" : ". .";
        string Beside(string next) => isBig ? $"& {next}" : $"{next} .";
        // The order is that of the numbers in the table. On the third board the reds touch a small
        // piece on the left, above and on the right, and a big one on the left and twice above,
        // which makes three tiles for both sizes.
        string[] boards =
        [
            $". . . . .|. . . . .|r r {piece} {Beside(".")}|. . {below} .|. . . . .",
            $". . . . .|. . . . .|p p {piece} {Beside(".")}|. . {below} .|. . . . .",
            $". . . . .|. r r r .|. r {piece} {Beside("r")}|. . {below} .|. . . . .",
            $". . . . .|. . . . .|H . {piece} {Beside(".")}|. . {below} .|. . . . .",
            $". . . . .|. . . . .|H . {piece} {Beside("B")}|. . {below} .|. . . . .",
            $". . . . .|. . . . .|. . {piece} {Beside(".")}|. . {below} .|. . . . .",
            $". . . . .|. . . . .|r r {piece}% {Beside(".")}|. . {below} .|. . . . .",
        ];
        // The sixth board has nothing to tap, as the booster strikes the cell directly.
        var results = boards.Select((board, cause) => Hit(board, goal, isBooster: cause == 5)).ToList();
        Assert.Equal(lost, string.Join(' ', results.Select(static result => result.Lost)));
        Assert.Equal(counted, string.Join(' ', results.Select(static result => result.Counted)));
    }

    [Fact]
    public void A_piece_that_fails_at_its_end_is_reported_and_goes_all_the_same()
    {
        using var game = new BoardGame(static () => Sketches.Make(". . . .|. . . .|. . . .|. . . ."));
        var cell = Slot.all[new int2(1, 3)];
        // The cell's own chip has to leave first, so that the dud can take its place.
        cell.chip!.Leave();
        var dud = new Scenode("Dud", cell.Node).Add<Dud>();
        cell.chip = dud;
        dud.Hit(HitReason.BombExplosion, null);
        game.Game.Run(1);
        Assert.Contains("It is a dud.", Assert.Single(game.Game.Host.Errors));
        Assert.Null(cell.chip);
        // A piece that is being destroyed may hold back the falling of others. One that throws
        // halfway must not stay in this list.
        Assert.Empty(ISlotContent.gravityLockers);
    }

    /// <summary>Pieces whose level forgets to say how many layers they have, or which colour.</summary>
    [Theory]
    [InlineData("#")]
    [InlineData("$")]
    [InlineData("@")]
    [InlineData("*")]
    [InlineData("!")]
    [InlineData("M")]
    [InlineData("?")]
    [InlineData("O")]
    [InlineData(".~")]
    [InlineData(".+")]
    [InlineData(".'")]
    public void A_piece_that_the_level_says_little_about_breaks_at_the_first_blow(string piece)
    {
        using var game = new BoardGame(() => Sketches.Make($". . . .|. . . .|H . {piece} .|. . . ."));
        var cell = Slot.all[new int2(2, 1)];
        // Signs such as ".~" put something over or under an ordinary chip. That thing has to be
        // watched and not the chip, so the chip's modifier comes first, then the glass, and the
        // content of the cell only when there is neither.
        var subject = (ISlotContent?)cell.chip?.chipModifier ?? cell.Modifiers.Find(static modifier => modifier is Glass).Alive() ?? cell.GetCurrentContent()!;
        BoardGame.Rule.Tap(Slot.all[new int2(0, 1)]);
        game.Settle();
        Assert.False(subject.IsAlive());
    }

    [Theory]
    [InlineData("H")]
    [InlineData("B")]
    [InlineData("Cr")]
    [InlineData("Ar")]
    [InlineData("P")]
    [InlineData("G")]
    [InlineData("Wr2LUR")]
    public void A_piece_that_vanishes_at_work_holds_nothing_back(string piece)
    {
        using var game = new BoardGame(() => Sketches.Make($". . . . .|r r {piece} . .|. . . . .|. . . . ."));
        var cell = Slot.all[new int2(2, 2)];
        var subject = cell.GetCurrentContent()!;
        // A bomb is set off by itself, and the other pieces by the red pair to their left.
        BoardGame.Rule.Tap(subject is IBomb ? cell : Slot.all[new int2(1, 2)]);
        // The piece must be struck down in the middle of its work: the wait ends when it holds
        // back gravity or a cell is occupied, and a little more time passes before it is killed.
        // The last Settle is the actual check, as the board has to come to rest without it.
        game.Game.RunUntil(() => ISlotContent.gravityLockers.Contains(subject) || Slot.all.Values.Any(Slot.IsOccupied));
        game.Game.Run(.06);
        subject.Kill();
        game.Settle();
    }

    [Theory, InlineData("U"), InlineData("F"), InlineData("Wr9")]
    public void Some_pieces_stand_for_ever(string piece)
    {
        using var game = new BoardGame(() => Sketches.Make($". . . .|. r r .|H . {piece} .|. . B ."));
        var subject = Slot.all[new int2(2, 1)].block!;
        // Three kinds of blow in turn: a red pair that lies partly above the piece, a rocket in
        // its row, and a bomb right below it.
        foreach (var tap in (int2[])[new(1, 2), new(0, 1), new(2, 0)])
        {
            BoardGame.Rule.Tap(Slot.all[tap]);
            game.Settle();
        }

        // The very same object must be left, so a piece that was replaced by an equal one would
        // fail.
        Assert.Same(subject, Slot.all[new int2(2, 1)].block);
    }

    private static (int Lost, int Counted) Hit(string board, string goal, bool isBooster)
    {
        // Goals of 99 and 999 are far more than one blow can bring, so they can't be reached while
        // the board settles.
        using var game = new BoardGame(() => Sketches.Make(board, $"{goal} 99, red 999"));
        var cell = Slot.all[Place];
        // The goal's name is also the name of the piece's node. The piece is fetched before the
        // blow, because afterwards it may be gone and its cell filled again.
        var piece = ILiveContent.GetAll<ISlotContent>(content => content.Node.Name == goal && content.slot == cell).Single();
        int layers = GetLayers(piece);
        if (isBooster)
        {
            cell.HitAndScore(HitReason.Booster, cell);
        }
        else
        {
            // A board with a rocket has it at the left edge of the piece's row. On the others the
            // tile next to the piece belongs to the group.
            BoardGame.Rule.Tap(Slot.all[board.Contains('H') ? new int2(0, 2) : new int2(1, 2)]);
        }

        game.Settle();
        // A piece that is gone has lost all it had, so "#1" gives 1 - 0 = 1. There must be exactly
        // one CountingGoal, which is the one for the piece.
        return (layers - (piece.IsAlive() ? GetLayers(piece) : 0), SessionInfo.current.goals.OfType<CountingGoal>().Single().collectCount);
    }

    /// <summary>
    /// A piece without layers counts as one, so its loss is 1 when it goes and 0 when it stays.
    /// </summary>
    private static int GetLayers(ISlotContent piece) => piece is ILayered layered ? layered.layer : 1;

    private sealed class Dud : IChip, IDestroyable
    {
        public IEnumerator<Wait> Destroying()
        {
            // The frame in between lets the failure happen while the routine is running, and not
            // at its first step.
            yield return Wait.Frame;
            throw new InvalidOperationException("It is a dud.");
        }
    }
}
