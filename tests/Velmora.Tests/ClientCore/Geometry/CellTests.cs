/*
 * Checks the arithmetic of the board: sides as steps between cells, cells read from texts, and
 * areas as sets of cells. Nothing here needs a running game.
 */
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Utilities;

namespace Velmora.Tests.ClientCore.Geometry;

public class CellTests
{
    [Fact]
    public void SidesLeadToTheirNeighboursAndBack()
    {
        var middle = new int2(2, 3);
        // Starts at the right and goes round by an eighth of a turn at a time, by way of the top,
        // since y grows upwards. Utils.allSides must keep this order.
        int2[] around = [new(3, 3), new(3, 4), new(2, 4), new(1, 4), new(1, 3), new(1, 2), new(2, 2), new(3, 2)];
        Assert.Equal(around, Utils.allSides.Select(side => middle + side));
        Assert.Equal(middle, middle + Side.Null);
        Assert.All(Utils.allSides, side =>
        {
            Assert.Equal(middle, middle + side + side.MirrorSide());
            // A diagonal is the sum of its two parts: (1, 1) is (1, 0) plus (0, 1).
            Assert.Equal(side.ToInt2(), side.Horizontal().ToInt2() + side.Vertical());
            Assert.Equal(Utils.straightSides.Contains(side), side.IsStraight());
            Assert.Equal(MathF.Cos(float.DegreesToRadians(side.ToAngle())), side.Cos(), .0001f);
            Assert.Equal(MathF.Sin(float.DegreesToRadians(side.ToAngle())), side.Sin(), .0001f);
        });
    }

    /// <summary>
    /// Steps count modulo eight. One step past the last side is the first again, 16 steps are two
    /// full turns, and -10 from Right equals -2, which is Bottom.
    /// </summary>
    [Theory]
    [InlineData(Side.BottomRight, 1, Side.Right)]
    [InlineData(Side.Right, -1, Side.BottomRight)]
    [InlineData(Side.Top, 16, Side.Top)]
    [InlineData(Side.Right, -10, Side.Bottom)]
    public void SidesTurnBothWays(Side side, int steps, Side turned) => Assert.Equal(turned, side.RotateSide(steps));

    /// <summary>
    /// Spaces may follow the comma but not precede it, the brackets are required, and text around
    /// them is ignored. A null x marks a text that must be refused.
    /// </summary>
    [Theory]
    [InlineData("(10,-2)", 10, -2)]
    [InlineData("x (1,  2) y", 1, 2)]
    [InlineData("\"(3, 4)\"", 3, 4)]
    [InlineData("(1 ,2)", null, null)]
    [InlineData("1, 2", null, null)]
    public void CellsAreReadFromTexts(string text, int? x, int? y)
    {
        if (x == null)
        {
            Assert.Contains($"\"{text}\" to int2 format", Assert.Throws<FormatException>(() => int2.Parse(text)).Message);
            return;
        }

        var cell = int2.Parse(text);
        Assert.Equal(new int2(x.Value, y!.Value), cell);
        Assert.Equal(cell, int2.Parse(cell.ToString()));
    }

    [Fact]
    public void AnAbsentCellEqualsOnlyAnAbsentOne()
    {
        int2? none = null;
        int2? other = null;
        Assert.True(none == other);
        Assert.True(none != int2.zero);
    }

    [Fact]
    public void AnAreaHoldsItsBounds()
    {
        // The second argument is a size, not a far corner: nine cells from 0 end at 8, so 9 is
        // outside.
        var board = new area(int2.zero, new int2(9, 9));
        Assert.True(board.IsItInclude(new int2(8, 8)));
        Assert.False(board.IsItInclude(new int2(9, 0)));
        Assert.False(board.IsItInclude(new int2(0, -1)));
        Assert.Equal("position:(0, 0) size:(9, 9)", board.ToString());

        var corner = new area(int2.zero, new int2(2, 2));
        Assert.Equal([new(0, 0), new(0, 1), new(1, 0), new(1, 1)], corner.GetPoints());
        Assert.True(corner.IsItIntersect(new area(int2.one, new int2(2, 2))));
        // The corner covers x from 0 to 1 and the other area starts at 2: they touch but share no
        // cell.
        Assert.False(corner.IsItIntersect(new area(new int2(2, 0), new int2(2, 2))));
        Assert.True(board.IsItInclude(corner));
        Assert.False(corner.IsItInclude(board));
        Assert.Empty(new area(int2.zero, new int2(3, 0)).GetPoints());
        Assert.Equal([int2.one], new area(int2.one).GetPoints());
    }
}
