/*
 * Collects shrunken pictures of the running scene and joins them into one PNG. Each Add puts a
 * time stamp into the scene, takes the picture, reduces it and removes the stamp; Save then sets
 * the kept frames into a grid, row by row. All frames share one size, fixed by the part and _step,
 * so they can be placed by their index alone. Save needs at least one Add before it, because it
 * divides by the number of columns.
 */
using System.Globalization;
using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Stage;

/// <summary>Lays the pictures of several moments side by side, small, with the time in each one's corner.</summary>
/// <param name="part">The part of the window that is shown: left, top, width and height in pixels.</param>
internal sealed class Film((int X, int Y, int Width, int Height) part)
{
    private const int Columns = 5;
    private const int LeastSide = 250;
    private const int Gap = 4;
    private const int StampLayer = 30;

    private readonly List<byte[]> _frames = [];

    /// <summary>So many pixels of the window become one, in each direction.</summary>
    private readonly int _step = Math.Max((int)Math.Round((double)Math.Min(part.Width, part.Height) / LeastSide), 1);

    /// <summary>
    /// Rounded down: a part of 750x1334 gives a step of 3 and frames of 250x444, and the last two
    /// pixel rows are left out.
    /// </summary>
    private int Width => part.Width / _step;

    private int Height => part.Height / _step;

    public void Add(double time)
    {
        var stamp = MakeStamp(time);
        _frames.Add(Shrink(Painter.TakePicture()));
        stamp.Destroy();
    }

    public void Save(string file)
    {
        int columns = Math.Min(_frames.Count, Columns);
        int width = columns * (Width + Gap) + Gap;
        // Adding columns - 1 rounds the rows up: seven frames in five columns give 11 / 5 = 2
        // rows.
        int height = (_frames.Count + columns - 1) / columns * (Height + Gap) + Gap;
        byte[] pixels = new byte[width * height * 4];
        // Makes every pixel opaque, so that gaps and empty cells come out black rather than
        // transparent.
        for (int i = 3; i < pixels.Length; i += 4)
        {
            pixels[i] = byte.MaxValue;
        }

        for (int i = 0; i < _frames.Count; i++)
        {
            int left = i % columns * (Width + Gap) + Gap;
            int top = i / columns * (Height + Gap) + Gap;
            for (int y = 0; y < Height; y++)
            {
                _frames[i].AsSpan(y * Width * 4, Width * 4).CopyTo(pixels.AsSpan(((top + y) * width + left) * 4));
            }
        }

        PngFile.Save(new Page(width, height, pixels), file);
    }

    private byte[] Shrink(Page picture)
    {
        byte[] small = new byte[Width * Height * 4];
        for (int i = 0; i < small.Length; i++)
        {
            // Finds the target from the byte's index: at a width of 250, byte 1001 is channel 1 of
            // pixel 250, the first in row 1.
            var (pixel, channel) = Math.DivRem(i, 4);
            var (row, column) = Math.DivRem(pixel, Width);
            int sum = 0;
            for (int y = part.Y + row * _step; y < part.Y + (row + 1) * _step; y++)
            {
                for (int x = part.X + column * _step; x < part.X + (column + 1) * _step; x++)
                {
                    sum += picture.Pixels[(y * picture.Width + x) * 4 + channel];
                }
            }

            small[i] = (byte)(sum / (_step * _step));
        }

        return small;
    }

    /// <summary>Over everything else, but only in this picture.</summary>
    private Scenode MakeStamp(double time)
    {
        var stamp = new Scenode("Stamp") { Layer = StampLayer };
        var camera = stamp.Add<Camera>();
        (camera.FitsCanvas, camera.Mask, camera.Depth) = (true, Layers.Mask(StampLayer), int.MaxValue);
        var canvas = new Scenode("Canvas", stamp).Add<UiCanvas>();
        var label = new Scenode("Time", canvas.Node).Add<Label>();
        // One pixel of the finished film in canvas units, so the stamp stays equally large
        // whatever the step is.
        float unit = _step / canvas.PixelsAUnit;
        (label.Rect.AnchorMin, label.Rect.AnchorMax, label.Rect.Pivot) = (new Vector2(0, 1), new Vector2(0, 1), new Vector2(0, 1));
        label.Rect.AnchoredPosition = new Vector2(part.X, -part.Y) / canvas.PixelsAUnit;
        label.Rect.SizeDelta = new Vector2(54, 22) * unit;
        (label.Text, label.TextSize, label.Outline) = (time.ToString("0.00", CultureInfo.InvariantCulture), 17 * unit, Colour.Parse("#000000"));
        return stamp;
    }
}
