using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Velmora.Board.Play;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Utilities;

namespace Velmora.Level.Guide;

/// <summary>A figure of cells that stays lit while the rest of the board is dark.</summary>
public sealed class LitShape
{
    private const float PixelsAWorldUnit = 100;

    private readonly CreateImageData data;
    private readonly int2? cell;
    private readonly Vector2 shift;

    /// <param name="shapeId">Its row in the table of shapes.</param>
    /// <param name="cell">Its middle lies there, or in the origin of the board,</param>
    /// <param name="shift">and so far beside, in world units.</param>
    private LitShape(int shapeId, int2? cell, Vector3 shift)
    {
        (data, Picture) = Read(shapeId);
        (this.cell, this.shift) = (cell, new Vector2(shift.X, shift.Y));
    }

    /// <summary>Opaque where it is lit.</summary>
    public Sprite Picture { get; }

    /// <summary>A figure of the table, wherever it is shown.</summary>
    public static (CreateImageData Data, Sprite Picture) Read(int shapeId)
    {
        var define = TableManager.Instance.GetTableByID<TableMShapeDefine>(shapeId) ?? throw new FormatException($"There is no shape {shapeId}.");
        var data = CreateSpriteRuntime.ParseConfigToCreateImageData(define) with { ColorPartAlpha = 1 };
        return (data, CreateSpriteRuntime.CreateSprite(data) ?? throw new FormatException($"Shape {shapeId} has no form."));
    }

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

    /// <summary>Where it lies in the world of the board.</summary>
    /// <param name="inCells">Whether each of its cells counts alone, and the gaps between them don't.</param>
    public IEnumerable<Area> GetAreas(bool inCells)
    {
        var place = cell is { } anchor ? FieldAssistant.GetPlace(anchor) : Vector3.Zero;
        var size = Picture.Size / PixelsAWorldUnit;
        var corner = new Vector2(place.X, place.Y) + shift - size / 2;
        if (!inCells || data.Type != ShapeType.BoxCollection)
        {
            yield return new Area(corner, size);
            yield break;
        }

        size /= new Vector2(data.ShapeWidth, data.ShapeHeight);
        for (int y = 0; y < data.ShapeHeight; y++)
        {
            for (int x = 0; x < data.ShapeWidth; x++)
            {
                if (data.RowList[y].Row[x])
                {
                    yield return new Area(corner + size * new Vector2(x, y), size);
                }
            }
        }
    }
}
