/*
 * Shows the same figure once for each animation name, in a grid of cells with the name as a label.
 * OnCreate loads the figure's data once and shares it among all cells; each figure then loops its
 * own animation.
 */
using Ostrel.Figures;
using Ostrel.Resources;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Stage.Samples;

/// <summary>The dog with all his animations, each with its name; a click plays it anew.</summary>
public sealed class Dog : Sample
{
    /// <summary>
    /// Each name serves as the node's name, the animation to play and the text of the label.
    /// </summary>
    private static readonly string[] Animations = ["stand", "smile", "happy", "enjoy", "amazed", "fear", "fail"];

    public override string About => "the dog and his seven animations";

    protected override void OnCreate()
    {
        var data = PackagedResources.Load<FigureData>("Characters/dog");
        var grid = Node.Add<Grid>();
        grid.CellSize = new(340, 310);
        grid.Padding = new(20);
        foreach (string name in Animations)
        {
            var cell = new Scenode(name, Node);
            cell.Rect.Size = grid.CellSize;
            var figure = new Scenode("Figure", cell).Add<Figure>();
            figure.Rect.Size = new(256);
            figure.Idle = name;
            figure.Data = data;
            figure.IsTarget = true;
            figure.Play(name, loops: true);
            // The loop's name and figure are new in each round, so a click restarts the animation
            // of its own cell.
            figure.Node.Add<Button>().Clicked.Add(() => figure.Play(name, loops: true));
            var label = new Scenode("Name", cell).Add<Label>();
            label.Rect.Size = new(300, 40);
            label.Rect.AnchoredPosition = new(0, -146);
            label.Text = name;
        }
    }
}
