using System.Numerics;
using System.Runtime.InteropServices;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Velmora.Level.Guide;

/// <summary>Makes a hole of a figure: all beside it stays dark, and a bright line with a glow runs round it.</summary>
internal static class HolePictures
{
    /// <summary>What is less opaque doesn't belong to the figure.</summary>
    private const byte CutOff = 51;

    /// <summary>The line and its glow: how far outside the figure, and how opaque there.</summary>
    private static readonly (float Place, float Alpha)[] Line = [(0, 0), (1.25f, 1), (5, 1), (6, .3f), (24, 0)];

    /// <param name="hole">Gets the pictures.</param>
    /// <param name="shape">The figure.</param>
    /// <param name="border">What of it keeps its size.</param>
    public static void Show(Hole hole, Sprite shape, float border = 0)
    {
        var figure = shape.Page;
        var place = shape.Source.Corner * new Vector2(figure.Width, figure.Height);
        float detail = shape.Source.Size.X * figure.Width / shape.Size.X;
        int reach = (int)(Line[^1].Place * detail) + 1;
        var (width, height) = ((int)(shape.Size.X * detail + .5f) + 2 * reach, (int)(shape.Size.Y * detail + .5f) + 2 * reach);

        // How far the figure is away, squared, first along each row.
        int stride = (width + Vector<float>.Count - 1) / Vector<float>.Count * Vector<float>.Count;
        float[] aside = new float[stride * height];
        Array.Fill(aside, reach * reach);
        Parallel.For(reach, height - reach, y =>
        {
            var source = figure.Pixels.AsSpan((((int)(place.Y + .5f) + y - reach) * figure.Width + (int)(place.X + .5f)) * 4);
            var row = aside.AsSpan(y * stride, width);
            int way = reach;
            for (int x = 0; x < width; x++)
            {
                way = x >= reach && x < width - reach && source[(x - reach) * 4 + 3] > CutOff ? 0 : Math.Min(way + 1, reach);
                row[x] = way * way;
            }

            for (int x = width - 1; x >= 0; x--)
            {
                way = row[x] == 0 ? 0 : Math.Min(way + 1, reach);
                row[x] = MathF.Min(row[x], way * way);
            }
        });

        // The line, and below it what is dark.
        byte[] pixels = new byte[width * height * 2 * 4];
        Parallel.For(0, height, y =>
        {
            float[] nearest = aside[(y * stride)..((y + 1) * stride)];
            var best = MemoryMarshal.Cast<float, Vector<float>>(nearest.AsSpan());
            for (int other = Math.Max(y - reach, 0); other < Math.Min(y + reach, height); other++)
            {
                var row = MemoryMarshal.Cast<float, Vector<float>>(aside.AsSpan(other * stride, stride));
                var way = new Vector<float>((other - y) * (other - y));
                for (int i = 0; i < best.Length; i++)
                {
                    best[i] = Vector.Min(best[i], row[i] + way);
                }
            }

            for (int x = 0; x < width; x++)
            {
                pixels.AsSpan((y * width + x) * 4, 4).Fill((byte)(255 * FindAlpha(MathF.Sqrt(nearest[x]) / detail)));
                pixels.AsSpan(((y + height) * width + x) * 4, 4).Fill((byte)(255 * MathF.Min(MathF.Sqrt(nearest[x]) / detail / Line[1].Place, 1)));
            }
        });
        pixels.AsSpan(0, 4).Fill(255); // as on each page

        var page = new Page(width, height * 2, pixels) { IsScaled = false };
        hole.Frame = Cut("line", 2, 0, border);
        hole.Corners = Cut("dark", reach, height, border);

        Sprite Cut(string name, int edge, int top, float border)
        {
            var (all, size) = (new Vector2(width, height * 2), new Vector2(width - 2 * edge, height - 2 * edge));
            return new Sprite(name, page, new Area(new Vector2(edge, top + edge) / all, size / all), size / detail)
            {
                Border = new Vector4(border == 0 ? 0 : border + (reach - edge) / detail),
            };
        }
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
