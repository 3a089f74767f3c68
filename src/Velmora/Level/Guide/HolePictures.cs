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

    /// <param name="figure">The figure.</param>
    /// <param name="border">What of it keeps its size.</param>
    public HolePictures(Sprite figure, float border = 0)
    {
        var source = new Vector2(figure.Page.Width, figure.Page.Height) * figure.Source.Size;
        float detail = source.X / figure.Size.X;
        int reach = (int)(Line[^1].Place * detail) + 1;
        var (width, height) = ((int)(source.X + .5f) + 2 * reach, (int)(source.Y + .5f) + 2 * reach);
        var page = new Page(width, height * 2, pixels => Paint(pixels, Measure(figure, width, height, reach), detail)) { IsScaled = false };
        Frame = Cut("line", 0, edge: 2);
        Corners = Cut("dark", height, edge: reach);

        // The edge isn't shown.
        Sprite Cut(string name, int top, int edge)
        {
            var (all, size) = (new Vector2(width, height * 2), new Vector2(width - 2 * edge, height - 2 * edge));
            return new Sprite(name, page, new Area(new Vector2(edge, top + edge) / all, size / all), size / detail)
            {
                Border = new Vector4(border == 0 ? 0 : border + (reach - edge) / detail),
            };
        }
    }

    /// <summary>See <see cref="Hole.Frame"/>.</summary>
    public Sprite Frame { get; }

    /// <summary>See <see cref="Hole.Corners"/>. Both are on one page.</summary>
    public Sprite Corners { get; }

    /// <summary>Finds how far from the figure each pixel is, squared, as far as the glow reaches.</summary>
    private static int[] Measure(Sprite figure, int width, int height, int reach)
    {
        var (page, corner) = (figure.Page, figure.Source.Corner);
        var (left, top) = ((int)(corner.X * page.Width + .5f) - reach, (int)(corner.Y * page.Height + .5f) - reach);

        // First along each row.
        int[] aside = new int[width * height];
        Array.Fill(aside, reach);
        for (int y = reach; y < height - reach; y++)
        {
            var row = aside.AsSpan(y * width, width);
            for (int x = reach; x < width - reach; x++)
            {
                row[x] = page.Pixels[((top + y) * page.Width + left + x) * 4 + 3] > CutOff ? 0 : reach;
            }

            for (int x = 1; x < width; x++)
            {
                row[x] = Math.Min(row[x], row[x - 1] + 1);
            }

            for (int x = width - 2; x >= 0; x--)
            {
                row[x] = Math.Min(row[x], row[x + 1] + 1);
            }
        }

        int[] distances = new int[aside.Length];
        for (int i = 0; i < aside.Length; i++)
        {
            int nearest = Square(i);
            for (int way = 1; way * way < nearest; way++)
            {
                nearest = Math.Min(nearest, way * way + Math.Min(Square(i - way * width), Square(i + way * width)));
            }

            distances[i] = nearest;
        }

        return distances;

        int Square(int place) => place >= 0 && place < aside.Length ? aside[place] * aside[place] : reach * reach;
    }

    /// <summary>Above the line, below it what is dark.</summary>
    private static void Paint(Span<byte> pixels, int[] distances, float detail)
    {
        for (int i = 0; i < distances.Length; i++)
        {
            float distance = MathF.Sqrt(distances[i]) / detail;
            pixels.Slice(i * 4, 4).Fill((byte)(255 * FindAlpha(distance)));
            pixels.Slice((distances.Length + i) * 4, 4).Fill((byte)(255 * MathF.Min(distance / Line[1].Place, 1)));
        }

        pixels[..4].Fill(255); // as on each page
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
