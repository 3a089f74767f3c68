using System.Numerics;
using Ostrel.Scenes;

namespace Ostrel.Drawing;

/// <summary>
/// Collects quads. Up to eight pages are bound at once, so a draw call ends only when a ninth is needed, the
/// buffer is full, or something of another kind comes in between.
/// </summary>
public sealed class Batch(IGraphics graphics)
{
    public const int MostPages = 8;

    private const int MostQuads = 8192;

    /// <summary>For plain shapes, when no page is bound that could serve.</summary>
    private readonly Page _white = new(4, 4, [.. Enumerable.Repeat((byte)255, 4 * 4 * 4)]);

    private readonly Vertex[] _vertices = new Vertex[MostQuads * 4];
    private readonly Page[] _pages = new Page[MostPages];
    private int _pageCount;
    private int _count;

    /// <summary>What is added shows only inside this part of the world.</summary>
    public Area? Clip { get; set; }

    /// <summary>Draw calls since the frame began.</summary>
    public int Calls { get; private set; }

    /// <summary>Quads since the frame began.</summary>
    public int Quads { get; private set; }

    /// <summary>
    /// Room for quads of one page, for the caller to fill: four corners each, going round in either direction.
    /// The page's number is set already. Without a page the quads are plain: their source is the white left top corner (0, 0) of any page.
    /// </summary>
    public Span<Vertex> Take(Page? page, int quads)
    {
        if (_count + quads * 4 > _vertices.Length)
        {
            Flush();
        }

        float number = Bind(page);
        var vertices = _vertices.AsSpan(_count, quads * 4);
        foreach (ref var vertex in vertices)
        {
            vertex.PageNumber = number;
        }

        _count += quads * 4;
        Quads += quads;
        return vertices;
    }

    /// <summary>Adds ready quads; their page number is replaced.</summary>
    public void Add(Page? page, ReadOnlySpan<Vertex> quads)
    {
        const int most = MostQuads * 4;
        for (; quads.Length > most; quads = quads[most..])
        {
            Add(page, quads[..most]);
        }

        var room = Take(page, quads.Length / 4);
        float number = room.IsEmpty ? 0 : room[0].PageNumber;
        quads.CopyTo(room);
        foreach (ref var vertex in room)
        {
            vertex.PageNumber = number;
        }
    }

    /// <summary>Adds a sprite that fills a rectangle of a plane.</summary>
    /// <param name="sprite">What to draw.</param>
    /// <param name="corner">The lower left corner.</param>
    /// <param name="right">From there to the lower right corner.</param>
    /// <param name="up">From there to the upper left corner.</param>
    /// <param name="ink">Multiplies the picture.</param>
    public void Add(Sprite sprite, Vector2 corner, Vector2 right, Vector2 up, Ink ink)
    {
        var quad = Take(sprite.Page, 1);
        var (low, high) = (sprite.Source.Corner, sprite.Source.End);
        quad[0] = quad[0] with { Position = corner, Source = new Vector2(low.X, high.Y), Ink = ink };
        quad[1] = quad[1] with { Position = corner + right, Source = high, Ink = ink };
        quad[2] = quad[2] with { Position = corner + right + up, Source = new Vector2(high.X, low.Y), Ink = ink };
        quad[3] = quad[3] with { Position = corner + up, Source = low, Ink = ink };
    }

    /// <summary>Sends what has been collected.</summary>
    public void Flush()
    {
        if (_count > 0)
        {
            graphics.DrawQuads(_vertices.AsSpan(0, _count), _pages.AsSpan(0, _pageCount));
            Calls++;
        }

        _count = 0;
        _pageCount = 0;
    }

    /// <summary>Counts a draw call that somebody made beside the batch, after flushing it.</summary>
    public void CountCall() => Calls++;

    public void BeginFrame() => Calls = Quads = 0;

    private int Bind(Page? page)
    {
        if (page == null)
        {
            return _pageCount > 0 ? _pageCount - 1 : Bind(_white);
        }

        for (int i = 0; i < _pageCount; i++)
        {
            if (ReferenceEquals(_pages[i], page))
            {
                return i;
            }
        }

        if (_pageCount == MostPages)
        {
            Flush();
        }

        _pages[_pageCount] = page;
        return _pageCount++;
    }
}
