using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;

namespace Ostrel.UI;

/// <summary>The quads of a graphic, kept until something about it changes. Positions are given in canvas units around its pivot.</summary>
public sealed class QuadList
{
    private readonly List<(Page? Page, int Start, int Count)> _runs = [];
    private Vertex[] _vertices = new Vertex[4];
    private int _count;
    private Matrix4x4 _world;
    private bool _isGrey;

    public bool IsEmpty => _count == 0;

    /// <summary>The corners so far, in the world.</summary>
    public Span<Vertex> Vertices => _vertices.AsSpan(0, _count);

    /// <param name="world">From the graphic's space into the world.</param>
    /// <param name="isGrey">Whether all colour is taken out.</param>
    public void Begin(Matrix4x4 world, bool isGrey)
    {
        _isGrey = isGrey;
        _world = world;
        _count = 0;
        _runs.Clear();
    }

    /// <param name="page">The page of the picture.</param>
    /// <param name="place">Where it lies.</param>
    /// <param name="source">The part of the page, in shares; the corner is the left top one.</param>
    /// <param name="ink">Multiplies the picture.</param>
    public void Add(Page? page, Area place, Area source, Ink ink) => Add(
        page,
        place.Corner,
        new Vector2(place.Size.X, 0),
        new Vector2(0, place.Size.Y),
        source,
        ink);

    /// <summary>A quad that may be turned: its lower left corner and the way to its neighbours.</summary>
    public void Add(Page? page, Vector2 corner, Vector2 right, Vector2 up, Area source, Ink ink)
    {
        var (low, high) = (source.Corner, source.End);
        Add(
            page,
            (corner, new Vector2(low.X, high.Y), ink),
            (corner + right, high, ink),
            (corner + right + up, new Vector2(high.X, low.Y), ink),
            (corner + up, low, ink));
    }

    /// <summary>A plain area in one colour.</summary>
    public void AddPlain(Area place, Ink ink) => Add(null, place, default, ink);

    /// <summary>Four corners of any kind, going round.</summary>
    public void Add(
        Page? page,
        (Vector2 Place, Vector2 Source, Ink Ink) a,
        (Vector2 Place, Vector2 Source, Ink Ink) b,
        (Vector2 Place, Vector2 Source, Ink Ink) c,
        (Vector2 Place, Vector2 Source, Ink Ink) d)
    {
        if (_count + 4 > _vertices.Length)
        {
            Array.Resize(ref _vertices, _vertices.Length * 2);
        }

        Put(a);
        Put(b);
        Put(c);
        Put(d);
        if (_runs.Count > 0 && ReferenceEquals(_runs[^1].Page, page))
        {
            _runs[^1] = _runs[^1] with { Count = _runs[^1].Count + 4 };
        }
        else
        {
            _runs.Add((page, _count - 4, 4));
        }
    }

    public void Draw(Batch batch)
    {
        foreach (var (page, start, count) in _runs)
        {
            batch.Add(page, _vertices.AsSpan(start, count));
        }
    }

    private void Put((Vector2 Place, Vector2 Source, Ink Ink) corner)
    {
        ref var vertex = ref _vertices[_count++];
        vertex.Position = Vector2.Transform(corner.Place, _world);
        vertex.Source = corner.Source;
        vertex.Ink = corner.Ink;
        vertex.Grey = _isGrey ? 1 : 0;
    }
}
