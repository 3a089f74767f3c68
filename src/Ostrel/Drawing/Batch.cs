using System.Numerics;

namespace Ostrel.Drawing;

/// <summary>
/// Collects quads. Up to eight pages are bound at once, so a draw call ends only when a ninth is needed, the
/// buffer is full, or something of another kind comes in between.
/// </summary>
public sealed class Batch(IGraphics graphics)
{
    public const int MostPages = 8;

    public const int MostQuads = 8192;

    /// <summary>For plain shapes, when no page is bound that could serve.</summary>
    private readonly Page _white = new(3, 3, [.. Enumerable.Repeat((byte)255, 3 * 3 * 4)]) { IsScaled = false };

    private readonly Vertex[] _vertices = new Vertex[MostQuads * 4];
    private readonly Page[] _pages = new Page[MostPages];
    private int _pageCount;
    private int _count;
    private ClipShape? _clip;
    private Foreground? _foreground;
    private int _clipStart;
    private Vertex[] _uncut = [];

    /// <summary>What is added shows only inside this part of the world.</summary>
    public ClipShape? Clip
    {
        get => _clip;
        set
        {
            if (_clip != value)
            {
                CutPending();
                _clip = value;
            }
        }
    }

    /// <summary>What is added stands behind this, or without it before everything.</summary>
    public Foreground? Foreground
    {
        get => _foreground;
        set
        {
            if (_foreground != value)
            {
                Flush();
                _foreground = value;
            }
        }
    }

    /// <summary>Draw calls since the frame began.</summary>
    public int Calls { get; private set; }

    /// <summary>Quads drawn since the frame began.</summary>
    public int Quads { get; private set; }

    /// <summary>
    /// Room for quads of one page, for the caller to fill before the next call: four corners each, going round in either direction.
    /// The page's number is set already. Without a page the quads are plain: their source is the white left top corner (0, 0) of any page.
    /// </summary>
    public Span<Vertex> Take(Page? page, int quads)
    {
        var vertices = TakeRoom(page, quads * 4, out float number);
        foreach (ref var vertex in vertices)
        {
            vertex.PageNumber = number;
        }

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

        var room = TakeRoom(page, quads.Length, out float number);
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

    /// <summary>Draws a mesh over what has been added so far. The clip doesn't count for it.</summary>
    public void Draw(Mesh mesh, Material material, in Matrix4x4 world, Ink tint)
    {
        Flush();
        graphics.DrawMesh(mesh, MeshMaterial ?? material, world, tint);
        Calls++;
    }

    /// <summary>Sends what has been collected.</summary>
    public void Flush()
    {
        CutPending();
        Send();
        _pageCount = 0;
    }

    /// <summary>Takes the place of the material of all meshes.</summary>
    internal Material? MeshMaterial { get; set; }

    internal void BeginFrame()
    {
        Calls = Quads = 0;
        Array.Clear(_pages); // Nobody may need them any more.
    }

    private Span<Vertex> TakeRoom(Page? page, int vertices, out float number)
    {
        if (_count + vertices > _vertices.Length)
        {
            Flush();
        }

        number = Bind(page);
        _count += vertices;
        return _vertices.AsSpan(_count - vertices, vertices);
    }

    private int Bind(Page? page)
    {
        for (int i = _pageCount - 1; i >= 0; i--)
        {
            if (ReferenceEquals(_pages[i], page) || (page == null && _pages[i].Target == null))
            {
                return i;
            }
        }

        if (_pageCount == MostPages)
        {
            Flush();
        }

        _pages[_pageCount] = page ?? _white;
        return _pageCount++;
    }

    private void Send()
    {
        if (_count > 0)
        {
            graphics.DrawQuads(_vertices.AsSpan(0, _count), _pages.AsSpan(0, _pageCount), _foreground);
            Calls++;
            Quads += _count / 4;
        }

        _count = 0;
        _clipStart = 0;
    }

    /// <summary>Applies the clip to what was added since it was set.</summary>
    private void CutPending()
    {
        var pending = _vertices.AsSpan(_clipStart, _count - _clipStart);
        if (_clip is { } clip && !QuadClipper.IsInside(pending, clip.Clear))
        {
            if (_uncut.Length < pending.Length)
            {
                _uncut = new Vertex[pending.Length];
            }

            pending.CopyTo(_uncut);
            _count = _clipStart;
            for (int start = 0; start < pending.Length; start += 4)
            {
                if (_count + QuadClipper.MostVertices > _vertices.Length)
                {
                    Send();
                }

                _count += QuadClipper.Cut(_uncut.AsSpan(start, 4), clip, _vertices.AsSpan(_count));
            }
        }

        _clipStart = _count;
    }
}
