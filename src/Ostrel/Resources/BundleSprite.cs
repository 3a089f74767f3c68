using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;

namespace Ostrel.Resources;

/// <summary>How a bundle describes a picture.</summary>
/// <param name="Page">The number of its page in the bundle.</param>
/// <param name="Source">Its place on the page, in pixels from the left top corner.</param>
/// <param name="Size">See <see cref="Sprite.Size"/>.</param>
/// <param name="Border">See <see cref="Sprite.Border"/>.</param>
/// <param name="Pivot">See <see cref="Sprite.Pivot"/>.</param>
/// <param name="Offset">See <see cref="Sprite.Offset"/>.</param>
/// <param name="TextLine">See <see cref="Sprite.TextLine"/>.</param>
public readonly record struct BundleSprite(int Page, Area Source, Vector2 Size, Vector4 Border, Vector2 Pivot, Vector2 Offset, float TextLine)
{
    internal static BundleSprite Read(BinaryReader reader)
    {
        int page = reader.ReadInt32();
        var (corner, extent, size) = (ReadPoint(), ReadPoint(), ReadPoint());
        var border = new Vector4(ReadPoint(), reader.ReadSingle(), reader.ReadSingle());
        return new BundleSprite(page, new Area(corner, extent), size, border, ReadPoint(), ReadPoint(), reader.ReadSingle());

        Vector2 ReadPoint() => new(reader.ReadSingle(), reader.ReadSingle());
    }

    internal void Write(BinaryWriter writer)
    {
        writer.Write(Page);
        foreach (float number in (ReadOnlySpan<float>)[
            Source.Corner.X, Source.Corner.Y, Source.Size.X, Source.Size.Y, Size.X, Size.Y,
            Border.X, Border.Y, Border.Z, Border.W, Pivot.X, Pivot.Y, Offset.X, Offset.Y, TextLine])
        {
            writer.Write(number);
        }
    }

    internal Sprite Create(string name, Page page)
    {
        var pageSize = new Vector2(page.Width, page.Height);
        return new Sprite(name, page, new Area(Source.Corner / pageSize, Source.Size / pageSize), Size)
        {
            Border = Border,
            Pivot = Pivot,
            Offset = Offset,
            TextLine = TextLine,
        };
    }
}
