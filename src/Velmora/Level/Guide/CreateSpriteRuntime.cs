using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Geometry;
using Velmora.ClientCore.Resources;

namespace Velmora.Level.Guide;

/// <summary>Paints figures of cells: black, with round corners, and in only two degrees of opacity. Rows count from below.</summary>
public static class CreateSpriteRuntime
{
    /// <summary>Around the picture, so that the white corner that each page has doesn't shine in.</summary>
    private const int Margin = 2;

    /// <summary>So many pixels stand for one of the table's, in both directions: windows can be large.</summary>
    private const int Detail = 2;

    public static CreateImageData ParseConfigToCreateImageData(TableMShapeDefine define) => new()
    {
        Type = (ShapeType)define.type,
        ShapeHeight = define.shapeHeight,
        ShapeWidth = define.shapeWidth,
        TextureHeight = define.textureHeight,
        TextureWidth = define.textureWidth,
        SpritePath = define.shapeSpritePath,
        ShapePosX = define.shapePosX,
        ShapePosY = define.shapePosY,
        CornerRadius = define.radius,
        RowList = Array.ConvertAll(LessonStep.Split(define.shapeData), static row => new ShapeRow(Array.ConvertAll(LessonStep.ReadNumbers(row), static cell => cell != 0))),
    };

    /// <returns>Null if there is no such figure.</returns>
    public static Sprite? CreateSprite(CreateImageData data) => data.Type switch
    {
        ShapeType.BoxCollection => DrawBoxCollection(data),
        ShapeType.BoxAndHalfCircle => DrawBoxAndHalfCircle(data),
        ShapeType.SpriteIntoWholeBox => DrawSpriteInWholeBox(data),
        _ => null,
    };

    private static Sprite DrawBoxCollection(CreateImageData data) => CreateSpriteFromTexture2D(CreateTexture(data, pixels =>
    {
        var size = new int2(data.TextureWidth / data.ShapeWidth, data.TextureHeight / data.ShapeHeight) * Detail;
        for (int x = 0; x < data.ShapeWidth; x++)
        {
            for (int y = 0; y < data.ShapeHeight; y++)
            {
                Paint(pixels, new int2(x * size.x, y * size.y), size, data, new int2(x, y), (int)data.CornerRadius * Detail);
            }
        }
    }));

    private static Sprite DrawBoxAndHalfCircle(CreateImageData data) => CreateSpriteFromTexture2D(CreateTexture(data, pixels =>
    {
        int width = data.ShapeWidth * Detail, half = width / 2;
        Paint(pixels, new int2(0, half), new int2(width, data.ShapeHeight * Detail), data, int2.up, (int)data.CornerRadius * Detail);
        Paint(pixels, int2.zero, new int2(width, half), data, int2.zero, half);
    }));

    /// <summary>Here nothing is painted.</summary>
    private static Sprite? DrawSpriteInWholeBox(CreateImageData data) => ResourcesManager.Instance.LoadResource<Sprite>(data.SpritePath);

    /// <summary>A cell of the figure loses the corners that stick out of it; one beside it gains those in which the figure turns.</summary>
    private static void Paint(Span<byte> pixels, int2 place, int2 size, CreateImageData data, int2 cell, int radius)
    {
        bool isFilled = IsFilled(cell);
        var (alpha, cut) = isFilled ? (data.ColorPartAlpha, data.EmptyPartAlpha) : (data.EmptyPartAlpha, data.ColorPartAlpha);
        for (int y = 0; y < size.y; y++)
        {
            for (int x = 0; x < size.x; x++)
            {
                pixels[Find(x, y)] = (byte)(255 * alpha);
            }
        }

        foreach (var corner in Enum.GetValues<Corner>().Where(corner => IsFilled(cell + Side(corner)) != isFilled && IsFilled(cell + Above(corner)) != isFilled))
        {
            for (int y = 0; y < radius; y++)
            {
                for (int x = 0; x < radius; x++)
                {
                    if (Vector2.Distance(new Vector2(x + .5f, y + .5f), new Vector2(radius)) > radius)
                    {
                        pixels[Find(Side(corner).x < 0 ? x : size.x - 1 - x, Above(corner).y < 0 ? y : size.y - 1 - y)] = (byte)(255 * cut);
                    }
                }
            }
        }

        bool IsFilled(int2 cell) => cell.y >= 0 && cell.y < data.RowList.Count && cell.x >= 0 && cell.x < data.RowList[cell.y].Row.Count && data.RowList[cell.y].Row[cell.x];

        int Find(int x, int y) => ((data.TextureHeight * Detail + Margin - 1 - place.y - y) * (data.TextureWidth * Detail + 2 * Margin) + Margin + place.x + x) * 4 + 3;
    }

    private static int2 Side(Corner corner) => corner is Corner.LeftTop or Corner.LeftBottom ? int2.left : int2.right;

    private static int2 Above(Corner corner) => corner is Corner.LeftTop or Corner.RightTop ? int2.up : int2.down;

    /// <param name="data">Says how large it is.</param>
    /// <param name="paint">Fills in the figure when somebody needs it, on any thread.</param>
    private static Page CreateTexture(CreateImageData data, Action<Span<byte>> paint)
    {
        return new Page(data.TextureWidth * Detail + 2 * Margin, data.TextureHeight * Detail + 2 * Margin, Fill) { IsScaled = false };

        void Fill(Span<byte> pixels)
        {
            pixels.Clear();
            pixels[..4].Fill(255);
            paint(pixels);
        }
    }

    private static Sprite CreateSpriteFromTexture2D(Page texture)
    {
        var (all, margin) = (new Vector2(texture.Width, texture.Height), new Vector2(Margin));
        return new Sprite("shape", texture, new Area(margin / all, Vector2.One - 2 * margin / all), (all - 2 * margin) / Detail);
    }
}
