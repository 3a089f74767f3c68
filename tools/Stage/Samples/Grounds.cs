/*
 * Draws the ground that SlotRenderer builds for several sets of cells, one below the other and one
 * beside them. OnCreate turns each text in Shapes into a list of cells, and gives that to a fresh
 * copy of the game's own template.
 */
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.Board.View;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Resources;

namespace Stage.Samples;

/// <summary>The board's ground under cells in several shapes: with hollows, holes, and corners that barely touch.</summary>
public sealed class Grounds : Sample
{
    /// <summary>
    /// A # is a cell, a dot is none, and a slash ends a row; the top row comes first.
    /// </summary>
    private static readonly string[] Shapes =
    [
        "#########/#########/#########",
        ".#.#.#./#######/#.#.###/###.###",
        "##...##/###.###/.#####./..###..",
        "####/#..#/#..#/####",
        "#..#/.##./.##./#..#",
    ];

    public override string About => "the board's ground in several shapes";

    protected override void OnCreate()
    {
        var template = ResourcesManager.Instance.LoadResource<Scenode>("Match3Submodule/Export/Match/Main/SlotRenderer")!;
        var back = Node.Add<Image>();
        back.Colour = Colour.Parse("#BFD46A");
        // One place for each shape, by index; another shape needs another place.
        Vector3[] places = [new(-3.45f, 3.9f, 0), new(-3.45f, .2f, 0), new(-3.45f, -3.4f, 0), new(-3.45f, -6.9f, 0), new(.5f, -6.9f, 0)];
        for (int i = 0; i < Shapes.Length; i++)
        {
            var ground = template.Instantiate();
            ground.Transform.LocalPosition = places[i];
            var cells = new List<int2>();
            string[] rows = Shapes[i].Split('/');
            for (int y = 0; y < rows.Length; y++)
            {
                for (int x = 0; x < rows[y].Length; x++)
                {
                    if (rows[y][x] == '#')
                    {
                        // The text runs downwards but y runs upwards, so rows are turned over: the
                        // first # of the second shape, in the top one of four rows, becomes cell
                        // (1, 3).
                        cells.Add(new int2(x, rows.Length - 1 - y));
                    }
                }
            }

            ground.Get<SlotRenderer>().sorting = 10;
            ground.Get<SlotRenderer>().Rebuild(cells);
        }
    }
}
