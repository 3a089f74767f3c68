using System.Globalization;
using System.Numerics;
using Velmora.Board.Play;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Utilities;

namespace Velmora.Level.Guide;

/// <summary>What a row of the table asks of the player.</summary>
public sealed class LessonStep
{
    private const char NextEntry = '|';

    /// <summary>What is lit on the canvas lies in a box with round corners.</summary>
    private const int BoxShape = 1;
    private const float BoxBorder = 20;

    /// <param name="row">What can't be read in it is a <see cref="FormatException"/>.</param>
    public LessonStep(TableMGuide row)
    {
        Row = row;
        Cells = ReadCells(row.guideClickPos);
        Reserved = ReadCells(row.occupiedPos);
        Holes = LitShape.ReadAll(row, Cells);
        Specials = Split(row.tapSpecials);
        string[] speech = Split(row.dialoguePanelPos.Length > 0 ? row.dialoguePanelPos : row.textPos);
        Speech = AnchoredPlace.Read(speech[0], speech[1]);
        ButtonShift = speech.Length == 3 ? ReadNumbers(speech[2])[0] : 0;
        string[] frame = Split(row.guideInUIMain);
        if (frame.Length == 1)
        {
            Element = frame[0];
        }
        else if (frame.Length > 1)
        {
            float[] size = ReadNumbers(frame[0]);
            Frame = (AnchoredPlace.Read(frame[1], frame[2]), new Vector2(size[0], size[1]));
            ButtonShift += frame.Length == 4 ? ReadNumbers(frame[3])[0] : 0;
        }

        Pictures = [.. Holes.Select(static hole => new HolePictures(hole.Picture))];
        if (frame.Length > 0)
        {
            Pictures = [.. Pictures, new HolePictures(LitShape.Read(BoxShape).Picture, BoxBorder)];
        }
    }

    public TableMGuide Row { get; }

    /// <summary>The cells of which one may be tapped.</summary>
    public IReadOnlyList<int2> Cells { get; }

    /// <summary>Where nothing new may be placed.</summary>
    public IReadOnlyList<int2> Reserved { get; }

    /// <summary>What is lit on the board.</summary>
    public IReadOnlyList<LitShape> Holes { get; }

    /// <summary>The templates of the special pieces that a tap on the first cell makes or sets off.</summary>
    public IReadOnlyList<string> Specials { get; }

    /// <summary>The path of a control that is lit, below its window or its canvas; empty when the step is about none.</summary>
    public string Element { get; } = "";

    /// <summary>The goods' id of the booster that has to be chosen, or -1.</summary>
    public int Booster => Row.guideBoosterID;

    /// <summary>Whether the player only reads it, and the next one follows at once.</summary>
    internal bool LeadsOn { get; set; }

    /// <summary>What is lit on the canvas if it is no control.</summary>
    internal (AnchoredPlace Middle, Vector2 Size)? Frame { get; }

    /// <summary>One for each hole: first those on the board, then that on the canvas.</summary>
    internal IReadOnlyList<HolePictures> Pictures { get; }

    /// <summary>Where on the board it is said.</summary>
    internal AnchoredPlace Speech { get; }

    /// <summary>How much higher than usual the button is with which the player goes on.</summary>
    internal float ButtonShift { get; }

    /// <summary>Whether it is about that cell, or about one that touches it: special pieces side by side go off together.</summary>
    internal bool IsNear(int2 cell) => IsAbout(cell) || Utils.straightSides.Any(side => IsAbout(cell + side));

    private bool IsAbout(int2 cell)
    {
        var place = FieldAssistant.GetPlace(cell);
        return Cells.Contains(cell) || Reserved.Contains(cell)
            || Holes.Any(hole => hole.GetAreas(inCells: true).Any(area => area.Contains(new Vector2(place.X, place.Y))));
    }

    internal static float[] ReadNumbers(string text) => Array.ConvertAll(text.Split(','), static part => float.Parse(part, CultureInfo.InvariantCulture));

    internal static string[] Split(string text) => text.Length == 0 ? [] : text.Split(NextEntry);

    internal static int2[] ReadCells(string text) => Array.ConvertAll(Split(text), static cell =>
    {
        int[] parts = Array.ConvertAll(cell.Split(','), static part => int.Parse(part, CultureInfo.InvariantCulture));
        return parts.Length == 2 ? new int2(parts[0], parts[1]) : throw new FormatException($"'{cell}' must be x,y.");
    });
}
