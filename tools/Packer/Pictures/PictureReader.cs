/*
 * Turns the bytes of a content file into a Picture with four bytes for each pixel, colours
 * multiplied by alpha. An SVG is drawn at the wanted scale; any other file keeps its own pixels,
 * and the scale only tells how many units they cover. If the settings ask for it, Cut then takes
 * off the empty margin and notes in Offset where the rest lay. Files that can't be read end in a
 * Mistake with their path and a line.
 */
using System.Numerics;
using System.Runtime.InteropServices;
using System.Xml;
using Packer.Tree;
using SkiaSharp;
using Svg.Skia;

namespace Packer.Pictures;

internal static class PictureReader
{
    /// <param name="scale">Pixels for each canvas unit.</param>
    public static Picture Read(ContentFile file, List<string> names, PictureSettings settings, float scale)
    {
        try
        {
            var picture = file.Extension == ".svg" ? Draw(file, names, settings, scale) : Decode(file, names, settings, scale);
            return settings.IsCut ? Cut(picture, scale) : picture;
        }
        catch (XmlException error)
        {
            throw new Mistake(file.Path, error.LineNumber, error.Message);
        }
    }

    private static Picture Draw(ContentFile file, List<string> names, PictureSettings settings, float scale)
    {
        using var svg = new SKSvg();
        var picture = svg.Load(new MemoryStream(file.Bytes)) ?? throw new Mistake(file.Path, 1, "This is no picture.");
        var size = new Vector2(picture.CullRect.Width, picture.CullRect.Height);
        // Rounded up so that no part of a pixel is lost at the edge: 33.3 units at scale 2 give 67
        // pixels, while Size stays 33.3.
        using var bitmap = new SKBitmap(Describe((int)MathF.Ceiling(size.X * scale), (int)MathF.Ceiling(size.Y * scale)));
        using var canvas = new SKCanvas(bitmap);
        // What the drawing leaves uncovered must be fully transparent, as Cut looks for pixels
        // that are zero.
        canvas.Clear(SKColors.Transparent);
        canvas.Scale(scale);
        canvas.DrawPicture(picture);
        canvas.Flush();
        return new Picture(names, settings, size, Vector2.Zero, bitmap.Width, bitmap.Height, bitmap.Bytes);
    }

    private static Picture Decode(ContentFile file, List<string> names, PictureSettings settings, float scale)
    {
        using var codec = SKCodec.Create(new MemoryStream(file.Bytes)) ?? throw new Mistake(file.Path, 1, "This is no picture.");
        using var bitmap = new SKBitmap(Describe(codec.Info.Width, codec.Info.Height));
        // The codec converts to the layout of the bitmap while it reads. A file that ends too
        // early is refused, too, though part of it may be decoded.
        if (codec.GetPixels(bitmap.Info, bitmap.GetPixels()) != SKCodecResult.Success)
        {
            throw new Mistake(file.Path, 1, "This picture breaks off.");
        }

        // No pixels are resampled here: 200 of them at scale 2 are 100 units.
        return new Picture(names, settings, new Vector2(bitmap.Width, bitmap.Height) / scale, Vector2.Zero, bitmap.Width, bitmap.Height, bitmap.Bytes);
    }

    /// <summary>Cuts off what is empty around it.</summary>
    private static Picture Cut(Picture picture, float scale)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(picture.Pixels);
        // Left and top start at the far end and shrink, right and bottom start at 0 and grow. The
        // latter two point one past the last filled pixel.
        var (left, top, right, bottom) = (picture.Width, picture.Height, 0, 0);
        for (int y = 0; y < picture.Height; y++)
        {
            var row = pixels.Slice(y * picture.Width, picture.Width);
            // Each uint is one pixel. An empty row gives -1 and leaves the bounds alone.
            int first = row.IndexOfAnyExcept(0u);
            if (first >= 0)
            {
                (left, right) = (Math.Min(left, first), Math.Max(right, row.LastIndexOfAnyExcept(0u) + 1));
                (top, bottom) = (Math.Min(top, y), y + 1);
            }
        }

        // Nothing is filled, so there are no bounds to cut to; the picture stays whole instead of
        // getting no size.
        if (right == 0)
        {
            return picture;
        }

        // An empty edge stays, or a turned picture would end in steps.
        int edge = (int)MathF.Ceiling(2 * scale);
        (left, top) = (Math.Max(left - edge, 0), Math.Max(top - edge, 0));
        (right, bottom) = (Math.Min(right + edge, picture.Width), Math.Min(bottom + edge, picture.Height));
        // At scale 2 the edge is 4 pixels: if columns 10 to 19 of 100 are filled, 6 to 23 stay,
        // which gives a width of 18, a size of 9 units and an offset of 3.
        var (width, height) = (right - left, bottom - top);
        byte[] cut = new byte[width * height * 4];
        var target = MemoryMarshal.Cast<byte, uint>(cut.AsSpan());
        for (int y = 0; y < height; y++)
        {
            pixels.Slice((top + y) * picture.Width + left, width).CopyTo(target[(y * width)..]);
        }

        return picture with
        {
            Size = new Vector2(width, height) / scale,
            Offset = new Vector2(left, top) / scale,
            Width = width,
            Height = height,
            Pixels = cut,
        };
    }

    private static SKImageInfo Describe(int width, int height) => new(width, height, SKColorType.Rgba8888, SKAlphaType.Premul);
}
