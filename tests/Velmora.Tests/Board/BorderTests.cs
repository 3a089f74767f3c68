/*
 * Checks the mesh that BorderRenderer builds from edges, and the letters that tags give to a
 * cell's contents. Both tests start a board first, since they need its slot size or the element
 * tables.
 */
using System.Numerics;
using Autopilot;
using Ostrel.Scenes;
using Velmora.Board.Designs;
using Velmora.Board.Designs.Editor;
using Velmora.Board.Play;
using Velmora.Board.View;
using Velmora.ClientCore.Geometry;

namespace Velmora.Tests.Board;

/// <summary>What tools draw over a board.</summary>
public class BorderTests
{
    [Theory]
    [InlineData("", "(0,0)", "(0.5,0) (0,0) (1,0)")]
    [InlineData("", "(0,0) (1,0)", "(0.5,0) (1.5,0) (0,0) (2,0)")]
    [InlineData("(1,0)", "(0,0)", "(1,0.5) (0.5,0) (0,0) (1,0) (1,1)")]
    public void Lines_of_edges_end_in_caps(string upright, string lying, string middles)
    {
        using var board = new BoardGame(static () => Designs.Create());
        var borders = new Scenode("Borders").Add<BorderRenderer>();
        borders.Rebuild(Read(upright), Read(lying));
        float side = Project.main.slot_offset;
        // Four vertices make a bar or a cap, so their average is its middle, here in units of
        // cells. Upright bars come first, then lying ones, then caps. In the last row the two
        // edges share the corner (1,0), which gets one cap, not two.
        string[] found = [.. borders.mesh.Positions.Chunk(4).Select(bar => bar.Aggregate(Vector3.Add) / 4 / side).Select(static middle => FormattableString.Invariant($"({middle.X:0.#},{middle.Y:0.#})"))];
        Assert.Equal(middles, string.Join(' ', found));

        // Without a width the bars are gone, but not the caps.
        borders.vBorderScale = borders.hBorderScale = Vector2.UnitY;
        borders.Rebuild();
        // In the last row 5 shapes less 1 upright and 1 lying bar leave 3 caps.
        Assert.Equal(found.Length - Read(upright).Count - Read(lying).Count, borders.mesh.Positions.Length / 4);
    }

    [Fact]
    public void Cells_bear_the_signs_of_what_lies_in_them()
    {
        using var board = new BoardGame();
        var tags = SlotTagRendererAttribute.Extract();
        // The tags must already come sorted, highest priority first, as the signs below are joined
        // in that order.
        Assert.Equal(tags.Select(static tag => tag.GetPriority()).OrderDescending(), tags.Select(static tag => tag.GetPriority()));

        var generator = Designs.CreatePiece("Generator");
        var cell = new SlotSettings(int2.zero) { content = { generator, Designs.CreatePiece("Teleport") } };
        Assert.Equal("TG", GetSigns());
        generator["condition_Ingredient"].Bool = true;
        // The condition adds a sign and leaves the generator's own in place.
        Assert.Equal("TIG", GetSigns());

        string GetSigns() => string.Concat(tags.Where(tag => tag.Condition(cell)).Select(static tag => tag.GetSymbol()));
    }

    private static List<int2> Read(string cells) => [.. cells.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(int2.Parse)];
}
