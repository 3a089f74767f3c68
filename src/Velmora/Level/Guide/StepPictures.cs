/*
 * Turns one table row into pictures on cells, copies of an arrow and a glow, and keeps them in
 * place when the board lies differently on the sheet. The constructor chooses and loads them once,
 * by what the cells hold at that moment. Arrange then only moves and scales what the constructor
 * kept, with the places that LitPlaces finds, so it can be called again after each change of
 * layout. It returns the areas of the arrows alone.
 */
using System.Globalization;
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.Board.Cells;
using Velmora.Board.Colours;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Resources;
using Velmora.ClientCore.Utilities;
using Velmora.Pieces.Blockers;

namespace Velmora.Level.Guide;

/// <summary>What a step lays over the dark besides the hand: pictures on cells, arrows, and a glow.</summary>
internal sealed class StepPictures
{
    /// <summary>How wide the picture of a piece is that fills its cell.</summary>
    private const float CellPicture = 128;

    private readonly List<(RectTransform Picture, int2 Cell)> pieces = [];
    private readonly List<(RectTransform Picture, AnchoredPlace Tip, bool IsOnBoard)> arrows = [];
    private readonly RectTransform glow;
    /// <summary>
    /// Counted from the board's centre, for a board as wide as LitPlaces.BoardWidth; null when the
    /// row names no place, and then the glow is off.
    /// </summary>
    private readonly Vector2? glowPlace;

    /// <param name="row">Says which.</param>
    /// <param name="window">Has a node for the pieces, an arrow to copy, and the glow.</param>
    public StepPictures(TableMGuide row, Scenode window)
    {
        foreach (var (cell, path) in ChoosePieces(row))
        {
            // A path that loads no sprite leaves neither node nor entry, and the step goes on
            // without that picture.
            if (ResourcesManager.Instance.LoadResource<Sprite>(path) is { } sprite)
            {
                var picture = new Scenode("element", window.Find("Pieces")).Add<Image>();
                (picture.Sprite, picture.IsTarget) = (sprite, false);
                picture.UseNativeSize();
                pieces.Add((picture.Rect, cell));
            }
        }

        var arrow = window.Find("Arrow");
        foreach (string entry in LessonStep.Split(row.arrowPos))
        {
            // x,y,z,anchor,direction,parent
            string[] parts = entry.Split(',');
            var copy = arrow.Instantiate(arrow.Parent);
            copy.SetActive(true);
            copy.Transform.LocalAngle = parts[4] == "1" ? 180 : 0;
            // The first three fields are joined again because the place is read from one text.
            // With fewer than six fields an entry throws.
            arrows.Add((copy.Rect, AnchoredPlace.Read(string.Join(',', parts[..3]), parts[3]), parts[5] != "0"));
        }

        glow = window.Find("Guide-FX").Rect;
        glow.Node.SetActive(row.guideFXPos.Length > 0);
        glowPlace = row.guideFXPos.Length > 0 && Utils.StringToVector3(row.guideFXPos) is var place ? new Vector2(place.X, place.Y) : null;
    }

    /// <returns>What the words must not cover either.</returns>
    public IEnumerable<Area> Arrange(LitPlaces places)
    {
        var board = places.GetBoard();

        // What belongs to cells stays with them, however large the board is.
        float boardScale = board.Size.X / LitPlaces.BoardWidth;
        foreach (var (picture, cell) in pieces)
        {
            var area = places.Find(cell);
            picture.AnchoredPosition = area.Centre;
            picture.LocalScale = new Vector3(area.Size.X / CellPicture);
        }

        if (glowPlace is { } middle)
        {
            glow.AnchoredPosition = board.Centre + middle * boardScale;
        }

        // ConvertAll runs at once, so the arrows are placed even if the caller ignores the result.
        return arrows.ConvertAll(arrow =>
        {
            float scale = arrow.IsOnBoard ? boardScale : 1;
            var (picture, size) = (arrow.Picture, arrow.Picture.Size * scale);
            picture.AnchoredPosition = board.Corner + board.Size * arrow.Tip.Anchor + arrow.Tip.Place * scale;
            picture.LocalScale = new Vector3(scale);
            // The position is the tip, in the middle of the lower edge, and half a turn puts the
            // arrow below it. With size 40 x 60 and the tip at (100, 200) the corner is (80, 200),
            // or (80, 140) when turned.
            return new Area(picture.AnchoredPosition - new Vector2(size.X / 2, picture.LocalAngle == 0 ? 0 : size.Y), size);
        });
    }

    private static IEnumerable<(int2 Cell, string Picture)> ChoosePieces(TableMGuide row)
    {
        var logic = (ElementCreateSpriteCondition)row.specialGuideElementLogic;
        var cells = LessonStep.ReadCells(row.elementCreate);
        string[] pictures = LessonStep.Split(row.createSpriteElement);
        return logic == ElementCreateSpriteCondition.Box ? LayOut(cells, pictures) : Choose(logic, cells, pictures);
    }

    /// <summary>
    /// At most one picture a cell; a hydrant's path ends in its colour in lower case, and a cell
    /// without a hydrant gets none under that logic.
    /// </summary>
    private static IEnumerable<(int2 Cell, string Picture)> Choose(ElementCreateSpriteCondition logic, int2[] cells, string[] pictures)
    {
        foreach (var cell in cells)
        {
            string? picture = (logic, Find(cell)) switch
            {
                (ElementCreateSpriteCondition.Default, _) => pictures[0],
                (ElementCreateSpriteCondition.ColorBlue, ColorBalloon { color: not ItemColor.Blue }) => pictures[1],
                (ElementCreateSpriteCondition.ColorBlue, _) => pictures[0],
                (ElementCreateSpriteCondition.Hydrant, Hydrant hydrant) => pictures[0] + hydrant.color.ToString().ToLowerInvariant(),
                _ => null,
            };
            if (picture != null)
            {
                yield return (cell, picture);
            }
        }
    }

    private static IEnumerable<(int2 Cell, string Picture)> LayOut(int2[] cells, string[] pictures)
    {
        var way = int2.zero;
        foreach (string entry in pictures)
        {
            // path,x,y
            string[] parts = entry.Split(',');
            // Steps add up, each counted from the entry before: with cell (3, 3), "a,1,0|b,0,2"
            // puts a on (4, 3) and b on (4, 5).
            way += new int2(int.Parse(parts[1], CultureInfo.InvariantCulture), int.Parse(parts[2], CultureInfo.InvariantCulture));
            foreach (var cell in cells)
            {
                yield return (cell + way, parts[0]);
            }
        }
    }

    private static object? Find(int2 cell) => Slot.allActive.GetValueOrDefault(cell).Alive()?.GetCurrentContent();
}
