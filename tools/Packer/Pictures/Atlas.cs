/*
 * Sorts pictures by height, gives each large one a Sheet of its own and lets Arrange spread the
 * rest over shared ones. The sheets are drawn once everything is placed, as their width and height
 * grow until then. Sprites name their page by its index in the list of sheets, so the pages go to
 * the bundle writer in that order.
 */
using System.Numerics;
using Ostrel.Resources;
using Ostrel.Scenes;

namespace Packer.Pictures;

/// <summary>Brings the pictures of a folder onto as few pages as possible.</summary>
internal static class Atlas
{
    private const int LargestPage = 2048;

    /// <summary>Larger pictures, such as backgrounds, get pages of their own: they are shown alone and for long.</summary>
    private const int LargePicture = 1 << 19;

    public static void Write(IEnumerable<Picture> pictures, BundleWriter bundle)
    {
        var sheets = new List<Sheet>();
        var common = new List<Picture>();
        foreach (var picture in pictures.OrderByDescending(picture => picture.Height).ThenBy(picture => picture.Names[0], StringComparer.Ordinal))
        {
            // 1 << 19 is 524288 pixels, which 1024 × 512 just reaches. A side of 2032 takes 2044
            // with its edges and the white corner, so whatever passes here fits an empty page.
            if (picture.Width * picture.Height >= LargePicture || Math.Max(picture.Width, picture.Height) > LargestPage - 16)
            {
                // Made to measure, so TryPlace can't refuse: a width of 100 takes 104, plus 8 for
                // the corner.
                var own = new Sheet(Sheet.RoomWithCorner(picture.Width), Sheet.Room(picture.Height));
                own.TryPlace(picture);
                sheets.Add(own);
            }
            else
            {
                common.Add(picture);
            }
        }

        sheets.AddRange(Arrange(common));
        byte[][] pixels = new byte[sheets.Count][];
        Parallel.For(0, sheets.Count, number => pixels[number] = sheets[number].Draw());
        for (int number = 0; number < sheets.Count; number++)
        {
            bundle.AddPage(sheets[number].Width, sheets[number].Height, pixels[number]);
            foreach (var (picture, x, y) in sheets[number].Placed)
            {
                Write(picture, new BundleSprite { Page = number, Source = new Area(new Vector2(x, y), new Vector2(picture.Width, picture.Height)) }, bundle);
            }
        }
    }

    /// <summary>One page that is about square if all fit on it, else full ones.</summary>
    private static List<Sheet> Arrange(List<Picture> pictures)
    {
        if (pictures.Count == 0)
        {
            return [];
        }

        double area = pictures.Sum(picture => (double)Sheet.Room(picture.Width) * Sheet.Room(picture.Height));
        int widest = Sheet.RoomWithCorner(pictures.Max(picture => picture.Width));
        // Five percent more than the square's side allows for gaps: 100 rooms of 104 × 104 give a
        // side of 1040 and a width of 1096.
        int width = Math.Max(widest, Sheet.Room((int)(Math.Sqrt(area) * 1.05)));
        var only = new Sheet(Math.Min(width, LargestPage), LargestPage);
        if (pictures.TrueForAll(only.TryPlace))
        {
            return [only];
        }

        var sheets = new List<Sheet>();
        foreach (var picture in pictures)
        {
            // Earlier pages are tried first, so that lower pictures fill the room left there.
            if (!sheets.Exists(sheet => sheet.TryPlace(picture)))
            {
                sheets.Add(new Sheet(LargestPage, LargestPage));
                sheets[^1].TryPlace(picture);
            }
        }

        return sheets;
    }

    private static void Write(Picture picture, BundleSprite place, BundleWriter bundle)
    {
        var (size, settings) = (picture.Size, picture.Settings);
        // The pivot is set on the uncut drawing and stored as a share from the bottom: (60, 20)
        // less an offset of (10, 10) gives (0.5, 0.8) in a size of 100 × 50.
        var pivot = settings.Pivot - picture.Offset ?? size / 2;
        place = place with
        {
            Size = size,
            Border = settings.Border,
            Pivot = new Vector2(pivot.X, size.Y - pivot.Y) / size,
            Offset = picture.Offset,
            TextLine = settings.TextLine / size.Y ?? .5f,
        };
        foreach (string name in picture.Names)
        {
            bundle.AddSprite(name, place);
        }
    }
}
