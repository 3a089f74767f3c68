using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.Level.Guide;

/// <summary>What a <see cref="Hole"/> in the form of a figure shows: beside the figure it stays dark, and a bright line with a glow runs round it.</summary>
internal sealed class HolePictures
{
    /// <summary>What is less opaque doesn't belong to the figure.</summary>
    private const byte CutOff = 51;

    /// <summary>The line and its glow: how far outside the figure, and how opaque there.</summary>
    private static readonly (float Place, float Alpha)[] Line = [(0, 0), (1.25f, 1), (5, 1), (6, .3f), (24, 0)];

    private readonly Sprite figure;

    /// <summary>All in pixels: the pictures, how far they go beyond the figure, and the length in which lengths are given.</summary>
    private readonly int width;
    private readonly int height;
    private readonly int reach;
    private readonly float unit;

    /// <param name="figure">The figure.</param>
    /// <param name="border">What of it keeps its size.</param>
    public HolePictures(Sprite figure, float border = 0)
    {
        this.figure = figure;
        var size = new Vector2(figure.Page.Width, figure.Page.Height) * figure.Source.Size;
        unit = size.X / figure.Size.X;
        reach = (int)(Line[^1].Place * unit) + 1;
        (width, height) = ((int)(size.X + .5f) + 2 * reach, (int)(size.Y + .5f) + 2 * reach);
        var page = new Page(width, height * 2, Paint) { IsScaled = false };
        Frame = Cut("line", 0, edge: 2);
        Corners = Cut("dark", height, edge: reach);

        // The edge isn't shown.
        Sprite Cut(string name, int top, int edge)
        {
            var (all, size) = (new Vector2(width, height * 2), new Vector2(width - 2 * edge, height - 2 * edge));
            return new Sprite(name, page, new Area(new Vector2(edge, top + edge) / all, size / all), size / unit)
            {
                Border = new Vector4(border == 0 ? 0 : border + (reach - edge) / unit),
            };
        }
    }

    /// <summary>See <see cref="Hole.Frame"/>.</summary>
    public Sprite Frame { get; }

    /// <summary>See <see cref="Hole.Corners"/>. Both are on one page.</summary>
    public Sprite Corners { get; }

    /// <summary>Above the line, below it what is dark.</summary>
    private void Paint(Span<byte> pixels)
    {
        byte[] aside = MeasureRows();
        for (int i = 0; i < aside.Length; i++)
        {
            // Squared, by way of the nearest place in this column.
            int nearest = Square(i);
            for (int way = 1; way * way < nearest; way++)
            {
                nearest = Math.Min(nearest, way * way + Math.Min(Square(i - way * width), Square(i + way * width)));
            }

            float distance = MathF.Sqrt(nearest) / unit;
            pixels.Slice(i * 4, 4).Fill((byte)(255 * FindAlpha(distance)));
            pixels.Slice((aside.Length + i) * 4, 4).Fill((byte)(255 * MathF.Min(distance / Line[1].Place, 1)));
        }

        pixels[..4].Fill(255); // as on each page

        int Square(int place) => place >= 0 && place < aside.Length ? aside[place] * aside[place] : reach * reach;
    }

    /// <summary>Finds how far each pixel is from the figure in its row, as far as the glow reaches.</summary>
    private byte[] MeasureRows()
    {
        var (page, corner) = (figure.Page, figure.Source.Corner);
        var (left, top) = ((int)(corner.X * page.Width + .5f) - reach, (int)(corner.Y * page.Height + .5f) - reach);
        byte[] source = page.Pixels, aside = new byte[width * height];
        Array.Fill(aside, (byte)reach);
        for (int y = reach; y < height - reach; y++)
        {
            var row = aside.AsSpan(y * width, width);
            for (int x = reach; x < width - reach; x++)
            {
                row[x] = source[((top + y) * page.Width + left + x) * 4 + 3] > CutOff ? (byte)0 : row[x];
            }

            for (int x = 1; x < width; x++)
            {
                row[x] = (byte)Math.Min(row[x], row[x - 1] + 1);
            }

            for (int x = width - 2; x >= 0; x--)
            {
                row[x] = (byte)Math.Min(row[x], row[x + 1] + 1);
            }
        }

        return aside;
    }

    private static float FindAlpha(float distance)
    {
        for (int i = 1; i < Line.Length; i++)
        {
            if (distance < Line[i].Place)
            {
                return float.Lerp(Line[i - 1].Alpha, Line[i].Alpha, (distance - Line[i - 1].Place) / (Line[i].Place - Line[i - 1].Place));
            }
        }

        return 0;
    }
}
