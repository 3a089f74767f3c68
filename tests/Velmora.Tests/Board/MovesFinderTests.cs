using Autopilot;
using Velmora.Level.Taps;

namespace Velmora.Tests.Board;

public class MovesFinderTests
{
    /// <summary>A board, its goal, and the cells from which the game may choose.</summary>
    [Theory]
    [InlineData("r r . .|. . . .|. . . .|o o o .", "red 9", "0,3 1,3")]
    [InlineData("p p p .|. . . .|. . . .|o o #1 .", "Box 1", "0,0 1,0")]
    [InlineData("p p $r1 .|. . . .|. . . .|o o . .|r r $r1 .", "ColorBox 1", "0,0 1,0")]
    [InlineData("r r I .|. . . .|. . o .|. . o .|. . .v .", "IngredientChip 1", "2,1 2,2")]

    // Boxes that are no longer wanted.
    [InlineData("#1 p p #1|#1 . . #1|. . . .|r r . .", "Box 0, red 9", "0,0 1,0")]

    // A new special piece comes to stand over the old one.
    [InlineData("r r r r|r r r .|. H . .|. . . .", "red 20", "1,2")]

    // Two bombs in a corner of the board reach more than a rocket.
    [InlineData("B B . . .|. . . . .|. . . . .|. . . . .|. . . H .", "red 9", "0,4 1,4")]
    public void The_game_chooses(string board, string goal, string cells)
    {
        using var game = new BoardGame(() => Sketches.Make(board, goal));
        var tap = MovesFinder.GetBestMove()!.clickSlot;
        Assert.Contains($"{tap.x},{tap.y}", cells.Split(' '));
    }
}
