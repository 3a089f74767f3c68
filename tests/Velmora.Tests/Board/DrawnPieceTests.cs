/*
 * Plays boards whose pieces are drawn by weight, from the placeholders of a level or from its
 * refill, and checks what comes out. Designs are built inside the BoardGame constructor, where the
 * tables can already be read. PutPlaceholders links the two lowest rows to the first two element
 * groups, so the order in which a test adds its groups decides which row gets what. The last test
 * looks at the highlight of a cell instead.
 */
using Autopilot;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.Board.Contents;
using Velmora.Board.Designs;
using Velmora.Board.Play;
using Velmora.Board.Traits;
using Velmora.ClientCore.Geometry;
using Velmora.Level.Rules;
using Velmora.Level.Taps;

namespace Velmora.Tests.Board;

/// <summary>Pieces that a level leaves to chance, on boards that are played.</summary>
public class DrawnPieceTests
{
    /// <summary>
    /// Element ids, as the weight groups take them and as pieces on the board report them.
    /// </summary>
    private const int Balloons = 31;
    private const int ColouredBalloons = 32;
    private const int Watermelon = 43;
    private const int IronBox = 54;

    [Fact]
    public void Placeholders_make_room_for_what_they_draw()
    {
        using var board = new BoardGame(static () =>
        {
            var design = Designs.Create();
            // A group with a single candidate leaves nothing to chance, so row 0 must be all iron
            // boxes and row 1 all balloons.
            design.elementGroups.Add(new ElementGroup { elements = [new EleInnerWeightGroup(IronBox) { ExtWeight = 1 }] });
            design.elementGroups.Add(new ElementGroup { elements = [new EleInnerWeightGroup(Balloons) { ExtWeight = 1 }] });
            PutPlaceholders(design);
            return design;
        });
        // Looks at the block first and at the chip only where there is none. A cell with neither
        // would throw here, so an empty cell fails the test as well.
        var drawn = Slot.all.Values.Where(static cell => cell.y < 2).ToLookup(static cell => cell.block?.elementId ?? cell.chip!.elementId);
        Assert.Equal(Enumerable.Range(0, 6), drawn[IronBox].Where(static cell => cell.y == 0).Select(static cell => cell.x).Order());
        Assert.Equal(6, drawn[Balloons].Count());
        Assert.All(Slot.all.Values, static cell => Assert.DoesNotContain(cell.Modifiers, static thing => thing is SlotElementGroup));
        Assert.Empty(board.Game.Host.Errors);
    }

    /// <summary>A drawn piece has the colour that was drawn with it, and the layers that its kind comes with.</summary>
    [Fact]
    public void Drawn_pieces_are_whole()
    {
        using var board = new BoardGame(static () =>
        {
            var design = Designs.Create(colours: 4);
            // Weights belong to the colours by position: 0, 0, 1, 0 leaves blue as the only one
            // that can be drawn.
            var blue = new EleColorWeightGroup(ColouredBalloons)
            {
                ExtWeight = 1,
                keys = [ItemColor.Red, ItemColor.Green, ItemColor.Blue, ItemColor.Yellow],
                values = [0, 0, 1, 0],
            };
            design.elementGroups.Add(new ElementGroup { elements = [blue] });
            design.elementGroups.Add(new ElementGroup { elements = [new EleInnerWeightGroup(Watermelon) { ExtWeight = 1 }] });
            PutPlaceholders(design);
            return design;
        });
        Assert.All(Slot.all.Values.Where(static cell => cell.y == 0), static cell => Assert.Equal((ColouredBalloons, ItemColor.Blue), (cell.chip!.elementId, cell.color)));
        Assert.All(Slot.all.Values.Where(static cell => cell.y == 1), static cell => Assert.Equal(3, ((ILayered)cell.chip!).layer));
        Assert.Empty(board.Game.Host.Errors);
    }

    /// <summary>Balloons fall in among the tiles: there are never more than the level allows, soon as many as it wants, and none once they are used up.</summary>
    [Theory]
    [InlineData(100, 2, 5)]
    [InlineData(4, 2, 5)]
    public void The_refill_keeps_the_further_element_between_its_limits(int amount, int least, int most)
    {
        using var board = new BoardGame(() =>
        {
            // 60 moves for 40 taps, and a goal of 999, keep the level from ending early.
            var design = Designs.Create(8, 8, colours: 3, moves: 60, wanted: 999);
            // The upper limit comes before the lower one here, the other way round than in the
            // test's own parameters.
            design.generatorExtension = new GeneratorExtension(Balloons, amount, most, least);
            design.generatorGroups[0].ExtGroup = new EleInnerWeightGroup(Balloons) { ExtWeight = 10 };
            return design;
        });
        // Hash codes of the balloons met so far, so that one which stays on the board for several
        // moves counts once.
        var seen = new HashSet<int>();
        for (int move = 0; move < 40; move++)
        {
            BoardGame.Rule.Tap(MovesFinder.GetBestMove()!.clickSlot);
            // Lets the move begin. Otherwise the next line could return at once, with the rule
            // still waiting from before.
            board.Game.Run(.1);
            board.Game.RunUntil(static () => BoardGame.Rule.GetMode() == PlayingMode.Wait);
            // Alive drops cells without a chip and chips that are gone.
            var balloons = Slot.allActive.Values.Select(static cell => cell.chip).Where(static chip => chip.Alive()?.elementId == Balloons).ToList();
            seen.UnionWith(balloons.Select(static chip => chip!.GetHashCode()));
            // The lower limit is asked for only with a large supply and after a start of eleven
            // moves: with 100 balloons 2 to 5 must be there from then on, with 4 balloons 0 to 5
            // throughout.
            Assert.InRange(balloons.Count, amount > 40 && move > 10 ? least : 0, most);
        }

        // Over the whole game no more balloons may appear than were supplied, so at most 4 in the
        // second row, but at least one must.
        Assert.InRange(seen.Count, 1, amount);
        Assert.Empty(board.Game.Host.Errors);
    }

    /// <summary>White is the frame under the pointer.</summary>
    [Fact]
    public void A_cell_lights_up_in_the_colour_of_its_piece()
    {
        using var board = new BoardGame(static () => Designs.Draw("RRGB GBGB BGBG GBGB"));
        var cell = Slot.all[new int2(0, 3)];
        cell.Highlight(isWhole: false, isSoft: true);
        // The highlight changes over time, so each state is read after half a second.
        board.Game.Run(.5);
        Assert.True(cell.highlight!.Node.IsActive);
        // Only the hue is compared, as the soft light may be translucent. The full light below
        // must match white with its alpha, too.
        Assert.Equal(RealColors.Get(ItemColor.Red), cell.highlight.Node.Get<Ostrel.Drawing.SpriteVisual>().Colour with { A = 255 });
        cell.Highlight(isWhole: false);
        board.Game.Run(.5);
        Assert.Equal(Ostrel.Drawing.Colour.White, cell.highlight.Node.Get<Ostrel.Drawing.SpriteVisual>().Colour);
        cell.Unlight();
        board.Game.Run(.5);
        Assert.False(cell.highlight.Node.IsActive);
        // A piece of the universal colour has no hue of its own to show, so even the soft light is
        // white.
        ISlotContent.Repaint(cell.chip!, ItemColor.Universal);
        cell.Highlight(isWhole: false, isSoft: true);
        board.Game.Run(.5);
        Assert.Equal(Ostrel.Drawing.Colour.White, cell.highlight.Node.Get<Ostrel.Drawing.SpriteVisual>().Colour with { A = 255 });
    }

    /// <summary>The lowest row draws from the first group, the next one from the second.</summary>
    private static void PutPlaceholders(LevelDesign design)
    {
        foreach (var slot in design.slots.Where(static slot => slot.position.y < 2))
        {
            var placeholder = Designs.CreatePiece(nameof(SlotElementGroup));
            // Row 0 gets index 0 and row 1 index 1, which are places in the design's
            // elementGroups.
            placeholder["randomElementIndex"].Int = slot.position.y;
            // The tile must go first, so that the placeholder is all the cell holds.
            slot.content.Clear();
            slot.content.Add(placeholder);
        }
    }
}
