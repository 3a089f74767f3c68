using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Velmora.Board.Play;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Resources;
using Velmora.ClientCore.Utilities;

namespace Velmora.Level.Guide;

/// <summary>A figure of cells that stays lit while the rest of the board is dark.</summary>
public sealed class LitShape
{
    private const float PixelsAWorldUnit = 100;

    private readonly TableMShapeDefine define;
    private readonly int2? cell;
    private readonly Vector2 shift;
    private readonly Vector2 size;

    /// <summary>The lowest one first; a cell that isn't 0 belongs to the figure.</summary>
    private readonly float[][] rows;

    /// <param name="shapeId">Its row in the table of shapes.</param>
    /// <param name="cell">Its middle lies there, or in the origin of the board,</param>
    /// <param name="shift">and so far beside, in world units.</param>
    private LitShape(int shapeId, int2? cell, Vector3 shift)
    {
        define = TableManager.Instance.GetTableByID<TableMShapeDefine>(shapeId) ?? throw new FormatException($"There is no shape {shapeId}.");
        (this.cell, this.shift) = (cell, new Vector2(shift.X, shift.Y));
        rows = Array.ConvertAll(LessonStep.Split(define.shapeData), LessonStep.ReadNumbers);
        size = Type switch
        {
            ShapeType.BoxCollection or ShapeType.BoxAndHalfCircle => new Vector2(define.textureWidth, define.textureHeight) / PixelsAWorldUnit,
            ShapeType.SpriteIntoWholeBox when ResourcesManager.Instance.LoadResource<Sprite>(define.shapeSpritePath) is { } picture => picture.Size / PixelsAWorldUnit,
            _ => throw new FormatException($"Shape {shapeId} has no form."),
        };
    }

    /// <summary>How round its corners are, in world units.</summary>
    public CornerRadii Radii => new(define.radius / PixelsAWorldUnit, (Type == ShapeType.BoxAndHalfCircle ? define.textureWidth / 2 : define.radius) / PixelsAWorldUnit);

    private ShapeType Type => (ShapeType)define.type;

    public static IReadOnlyList<LitShape> ReadAll(TableMGuide row, IReadOnlyList<int2> cells)
    {
        var shapes = new List<LitShape>();
        var shifts = Array.ConvertAll(LessonStep.Split(row.guideMaskPos), Utils.StringToVector3);
        if (row.maskID >= 0 && (cells.Count > 0 ? shifts.Length < 3 : shifts.Length > 0 || row.guideMaskShow))
        {
            // With cells the second one would only shift the dark layer, which lies everywhere.
            var shift = cells.Count > 0 ? shifts.FirstOrDefault() : shifts.Take(2).Aggregate(Vector3.Zero, static (sum, next) => sum + next);
            shapes.Add(new LitShape(row.maskID, cells.Count > 0 ? cells[0] : null, shift));
        }

        foreach (string hole in LessonStep.Split(row.createHoles))
        {
            string[] parts = hole.Split('&');
            int shape = parts.Length == 2 ? (int)LessonStep.ReadNumbers(parts[0])[0] : row.maskID;
            if (shape >= 0)
            {
                shapes.Add(new LitShape(shape, null, Utils.StringToVector3(parts[^1])));
            }
        }

        return shapes;
    }

    /// <summary>It covers these in the world of the board. They are as large as they can be, so that none ends inside another one.</summary>
    public IEnumerable<Area> GetAreas()
    {
        var place = cell is { } anchor ? FieldAssistant.GetPlace(anchor) : Vector3.Zero;
        var corner = new Vector2(place.X, place.Y) + shift - size / 2;
        if (Type != ShapeType.BoxCollection)
        {
            yield return new Area(corner, size);
            yield break;
        }

        var part = size / new Vector2(define.shapeWidth, define.shapeHeight);
        var all = new area(int2.zero, new int2(define.shapeWidth, define.shapeHeight));
        foreach (var first in all.GetPoints())
        {
            foreach (var last in all.GetPoints().Where(last => IsFull(first, last) && !CanGrow(first, last)))
            {
                yield return new Area(corner + part * new Vector2(first.x, first.y), part * new Vector2(last.x - first.x + 1, last.y - first.y + 1));
            }
        }
    }

    private bool CanGrow(int2 first, int2 last) =>
        IsFull(first + int2.left, last) || IsFull(first + int2.down, last) || IsFull(first, last + int2.right) || IsFull(first, last + int2.up);

    /// <summary>Whether all cells between two corners belong to it.</summary>
    private bool IsFull(int2 first, int2 last)
    {
        bool isFull = first.x <= last.x && first.y <= last.y;
        for (int y = first.y; isFull && y <= last.y; y++)
        {
            for (int x = first.x; isFull && x <= last.x; x++)
            {
                isFull = y >= 0 && x >= 0 && y < rows.Length && x < rows[y].Length && rows[y][x] != 0;
            }
        }

        return isFull;
    }
}
