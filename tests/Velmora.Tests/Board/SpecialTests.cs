/*
 * Checks what special pieces clear, alone, in chains and in pairs, and how the board behaves
 * meanwhile. Most of the work follows one path: a board is drawn, one cell is tapped, the game
 * runs until it settles or a condition holds, and then the pieces or layers are compared. The game
 * is reached through static members such as Slot.all and BoardGame.Rule, so a BoardGame or
 * LevelGame must be made before they are used.
 */
using Autopilot;
using Velmora.Board.Cells;
using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.Board.Play;
using Velmora.ClientCore.Geometry;
using Velmora.Pieces.Blockers;
using Velmora.Pieces.Mixes;

namespace Velmora.Tests.Board;

public class SpecialTests
{
    /// <summary>The board, the tapped cell, and the pieces that go; see <see cref="Designs.Draw"/>.</summary>
    public static TheoryData<string, int, int, string> Blasts => new()
    {
        { "..... ..... ..-.. ..... .....", 2, 2, "..... ..... xxxxx ..... ....." },
        { "..... ..... ..|.. ..... .....", 2, 2, "..x.. ..x.. ..x.. ..x.. ..x.." },
        { "..... ..... |.... ..... .....", 0, 2, "x.... x.... x.... x.... x...." },
        { "._._. _____ -_._. ._._.", 0, 1, "._._. _____ x_x_x ._._." },
        { "..... ..... ..*.. ..... .....", 2, 2, "..... .xxx. .xxx. .xxx. ....." },
        { "..... ..... ..... ..... *....", 0, 0, "..... ..... ..... xx... xx..." },
        { "R.... ...R. ..@.. ..... R...R", 2, 2, "x.... ...x. ..x.. ..... x...x" },

        // Chains.
        { "..... ..... -...* ..... .....", 0, 2, "..... ...xx xxxxx ...xx ....." },
        { "..... |.... .*... ..... .....", 1, 2, "x.... xxx.. xxx.. xxx.. x...." },

        // What the colour bomb takes hovers until it goes, although the row below is gone.
        { "..R.. ..... .R... ..... -...@", 0, 0, "..x.. ..... .x... ..... xxxxx" },

        // Two that touch.
        { "....... ....... ....... ...-|.. ....... ....... .......", 3, 3, "...x... ...x... ...x... xxxxxxx ...x... ...x... ...x..." },
        { "....... ....... ....... ...*|.. ....... ....... .......", 3, 3, "..xxx.. ..xxx.. xxxxxxx xxxxxxx xxxxxxx ..xxx.. ..xxx.." },
        { "......... ......... ......... ......... ....**... ......... ......... ......... .........", 4, 4, "......... .xxxxxxx. .xxxxxxx. .xxxxxxx. .xxxxxxx. .xxxxxxx. .xxxxxxx. .xxxxxxx. ........." },
        { "....... ....... ....... ...@@.. ....... ....... .......", 3, 3, "xxxxxxx xxxxxxx xxxxxxx xxxxxxx xxxxxxx xxxxxxx xxxxxxx" },
        { "@@___.. ..___..", 0, 1, "xx___.. xx___.." },
        { "R...... ....... ....... ...@*.. ....... ....... ......R", 3, 3, "xx..... xx..... ....... ...xx.. ....... .....xx .....xx" },

        // Of more the strongest pair counts, wherever the tap falls.
        { "R...... ....... ...-... ...@*.. ....... ....... ......R", 3, 4, "xx..... xx..... ...x... ...xx.. ....... .....xx .....xx" },
        { "......... ......... ......... ....-.... ....**... ......... ......... ......... .........", 4, 5, ".xxxxxxx. .xxxxxxx. .xxxxxxx. .xxxxxxx. .xxxxxxx. .xxxxxxx. .xxxxxxx. ......... ........." },
    };

    [Theory, MemberData(nameof(Blasts))]
    public void A_special_piece_clears(string board, int x, int y, string gone)
    {
        using var game = new BoardGame(() => Designs.Draw(board));
        // Taken before the tap, since a piece may have fallen elsewhere by the time it is
        // destroyed. Each cell must hold a chip here, as a null key would throw.
        var places = Slot.all.Values.ToDictionary(static cell => (ISlotContent)cell.chip!, static cell => cell.position);
        var hit = new HashSet<int2>();
        // Pieces that were not on the board at the start, such as refills, are noted as (-1, -1),
        // which matches no cell of the drawing.
        Project.onSlotContentPrepareToDestroy.Add(piece => hit.Add(places.GetValueOrDefault(piece, new int2(-1, -1))));

        BoardGame.Rule.Tap(Slot.all[new int2(x, y)]);
        game.Settle();

        string[] rows = board.Split(' ');
        // Draws the result in the form of the expected text. Row i counts from the top and y from
        // the bottom: of four rows, row 2 is y = 4 - 1 - 2 = 1.
        Assert.Equal(gone, string.Join(' ', rows.Select((row, i) => string.Concat(row.Select((sign, column) => sign == '_' ? '_'
            : hit.Contains(new int2(column, rows.Length - 1 - i)) ? 'x' : '.')))));
        // A chain or a pair costs one move, however many pieces it sets off.
        Assert.Equal(1, BoardGame.Rule.UsedMoves);
    }

    [Theory]
    [InlineData("-|")]
    [InlineData("-*")]
    [InlineData("**")]
    [InlineData("@-")]
    [InlineData("@*")]
    [InlineData("@@")]
    public void Nothing_falls_while_a_combination_works(string pair)
    {
        using var game = new BoardGame(() => Designs.Draw($"...R... ....... ....... ...{pair}.. ....... ....... R.....R"));
        BoardGame.Rule.Tap(Slot.all[new int2(3, 3)]);
        // Without this wait the next condition could hold at once, before the mix has appeared,
        // and nothing would be checked.
        game.Game.RunUntil(static () => ILiveContent.Contains<IChipMix>());
        // The condition also carries the check, so falling is looked for each time it is asked
        // while the mix is there.
        game.Game.RunUntil(static () =>
        {
            Assert.False(ILiveContent.Contains<IChip>(static chip => chip.falling));
            return !ILiveContent.Contains<IChipMix>();
        });
        game.Settle();
        // Once the mix has gone, gravity must have filled the gaps again.
        Assert.All(Slot.all.Values, static cell => Assert.NotNull(cell.chip));
    }

    [Fact]
    public void Two_colour_bombs_hit_each_cell_once_but_not_the_tapped_one()
    {
        using var game = new BoardGame(() => Sketches.Make(".~3 .~3 .~3 .~3|.~3 Cr~3 Cb~3 .~3|.~3 .~3 .~3 .~3|.~3 .~3 .~3 .~3"));
        BoardGame.Rule.Tap(Slot.all[new int2(1, 2)]);
        game.Settle();
        // Each glass starts with 3 layers. One hit leaves 2, a second would leave 1, and the
        // tapped cell keeps its 3.
        Assert.All(ILiveContent.GetAll<Glass>(), static glass => Assert.Equal(glass.slot!.position == new int2(1, 2) ? 3 : 2, glass.layer));
    }

    [Fact]
    public void A_tile_that_its_cage_saves_from_the_colour_bomb_comes_to_rest()
    {
        using var level = new LevelGame(static () => Sketches.Make("Cr . . .|. . r% .|. . . .|. . o o"));
        // Held from the start, so that the checks concern this very tile and not one that took its
        // place.
        var tile = Slot.all[new int2(2, 2)].chip!;
        level.Tap(new int2(0, 3));
        level.WaitForMove();
        // Leaves time after the move for animations and particles to run out; what still plays
        // then would go on without end.
        level.Game.Run(2);
        Assert.False(tile.animator!.IsPlaying());
        Assert.Equal(0, EffectManager.main.Field.ParticleCount);
    }

    /// <summary>The rule looks for dead boards every 90 frames; the empty one must not be taken for one, whenever the tap comes.</summary>
    [Fact]
    public void A_blow_that_empties_the_board_can_win_the_level() => Parallel.For(0, 90, static frame =>
    {
        // The iterations run side by side, so each makes and disposes of its own game.
        using var game = new BoardGame(() => Sketches.Make("Wr9 Wr9 Wr9 Wr9|g Cr Cb g|Wr9 Wr9 Wr9 Wr9|Wr9 Wr9 Wr9 Wr9", "green 1"));
        // Shifts the tap by one frame per iteration, from 0 to 89 frames: number 45 waits .75
        // seconds. So the tap meets the 90-frame check at each of its phases.
        game.Game.Run(frame / 60d);
        BoardGame.Rule.Tap(Slot.all[new int2(1, 2)]);
        game.Game.RunUntil(static () => BoardGame.Rule.targetIsReached, atMost: 10);
    });
}
