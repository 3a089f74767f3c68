using System.Numerics;
using Ostrel.Drawing;
using Ostrel.UI;

namespace Velmora.AppShell.Widgets;

/// <summary>A thick line through points around its pivot. A picture lies along the whole of it, or on each of its pieces.</summary>
public sealed class Line : Graphic
{
    /// <summary>Corners so sharp that they would reach farther than this many times the thickness are cut off.</summary>
    private const float LongestCorner = 2;

    private readonly List<Vector2> places = [];
    private ConnectionType _type;
    private int _smooth;
    private float _smoothPower = .33f;
    private float _thickness = 1;
    private bool _loop;
    private Sprite? _sprite;

    public ConnectionType type
    {
        get => _type;
        set => Set(ref _type, value);
    }

    /// <summary>Steps between two points of a round thread; up to 1 it has corners.</summary>
    public int smooth
    {
        get => _smooth;
        set => Set(ref _smooth, value);
    }

    /// <summary>How round it is, as a share of the way between two points.</summary>
    public float smoothPower
    {
        get => _smoothPower;
        set => Set(ref _smoothPower, value);
    }

    /// <summary>Whoever changes them other than by the methods here has to call <see cref="ChangePoint"/> for one.</summary>
    public List<Vector2> points { get; set; } = [];

    public float thickness
    {
        get => _thickness;
        set => Set(ref _thickness, value);
    }

    /// <summary>Whether the last point is joined to the first.</summary>
    public bool loop
    {
        get => _loop;
        set => Set(ref _loop, value);
    }

    public Sprite? Sprite
    {
        get => _sprite;
        set => Set(ref _sprite, value);
    }

    public void AddPoint(Vector2 point)
    {
        points.Add(point);
        Refresh();
    }

    public void ChangePoint(int index, Vector2 point)
    {
        if (index < points.Count && points[index] != point)
        {
            points[index] = point;
            Refresh();
        }
    }

    public void Clear()
    {
        points.Clear();
        Refresh();
    }

    protected override void Build(QuadList quads, float opacity)
    {
        var ink = Ink.Mix(Colour, opacity);
        if (_type == ConnectionType.Thread)
        {
            FindPlaces();
            AddRibbon(quads, ink);
            return;
        }

        for (int i = _type == ConnectionType.Chain && _loop ? 0 : 1; i < points.Count; i += _type == ConnectionType.Chain ? 1 : 2)
        {
            var (from, to) = (points[i == 0 ? ^1 : i - 1], points[i]);
            if (from != to)
            {
                var side = Turn(Vector2.Normalize(to - from)) * _thickness / 2;
                AddPiece(quads, ink, (from, side, 0), (to, side, 1));
            }
        }
    }

    private static Vector2 Turn(Vector2 way) => new(-way.Y, way.X);

    /// <summary>The points without repetitions, and between them those that make it round.</summary>
    private void FindPlaces()
    {
        places.Clear();
        int count = points.Count, steps = count > 2 ? Math.Max(_smooth, 1) : 1;
        for (int i = 0; i < count; i++)
        {
            var (from, to) = (points[i], points[(i + 1) % count]);
            bool isLast = i == count - 1 && !_loop;
            float reach = Vector2.Distance(from, to) * _smoothPower;
            var (start, end) = (from + TangentAt(i) * reach, to - TangentAt((i + 1) % count) * reach);
            for (int step = 0; step < (isLast ? 1 : steps); step++)
            {
                float share = step / (float)steps, rest = 1 - share;
                var place = rest * rest * rest * from + 3 * rest * rest * share * start + 3 * rest * share * share * end + share * share * share * to;
                if (places.Count == 0 || Vector2.DistanceSquared(places[^1], place) > 1e-6f)
                {
                    places.Add(place);
                }
            }
        }
    }

    /// <summary>The direction in which a round thread passes a point; none at its ends.</summary>
    private Vector2 TangentAt(int index)
    {
        if (!_loop && (index == 0 || index == points.Count - 1))
        {
            return default;
        }

        var (before, point, after) = (points[index == 0 ? ^1 : index - 1], points[index], points[(index + 1) % points.Count]);
        return GetMiddle(point - before, after - point);
    }

    private void AddRibbon(QuadList quads, Ink ink)
    {
        int pieces = _loop ? places.Count : places.Count - 1;
        float length = 0, passed = 0;
        for (int i = 0; i < pieces; i++)
        {
            length += Vector2.Distance(places[i], places[(i + 1) % places.Count]);
        }

        for (int i = 0; i < pieces && length > 0; i++)
        {
            int next = (i + 1) % places.Count;
            float way = Vector2.Distance(places[i], places[next]);
            AddPiece(quads, ink, (places[i], SideAt(i), passed / length), (places[next], SideAt(next), (passed + way) / length));
            passed += way;
        }
    }

    /// <summary>From a place to the ribbon's edge: farther in corners, so that it is equally thick everywhere.</summary>
    private Vector2 SideAt(int index)
    {
        bool isFirst = index == 0 && !_loop, isLast = index == places.Count - 1 && !_loop;
        var after = isLast ? default : places[(index + 1) % places.Count] - places[index];
        var before = isFirst ? after : places[index] - places[index == 0 ? ^1 : index - 1];
        var side = Turn(GetMiddle(before, isLast ? before : after));
        float share = Vector2.Dot(side, Turn(Vector2.Normalize(before)));
        return side * _thickness / 2 / MathF.Max(share, 1 / LongestCorner);
    }

    /// <summary>Half-way between two directions; where they are opposite, the first.</summary>
    private static Vector2 GetMiddle(Vector2 a, Vector2 b)
    {
        var sum = Vector2.Normalize(a) + Vector2.Normalize(b);
        return sum.LengthSquared() > 1e-6f ? Vector2.Normalize(sum) : Vector2.Normalize(a);
    }

    private void AddPiece(QuadList quads, Ink ink, (Vector2 Place, Vector2 Side, float Share) from, (Vector2 Place, Vector2 Side, float Share) to)
    {
        var source = _sprite?.Source ?? default;
        quads.Add(
            _sprite?.Page,
            (from.Place + from.Side, At(0, from.Share), ink),
            (from.Place - from.Side, At(1, from.Share), ink),
            (to.Place - to.Side, At(1, to.Share), ink),
            (to.Place + to.Side, At(0, to.Share), ink));

        Vector2 At(float across, float along) => source.Corner + source.Size * new Vector2(across, 1 - along);
    }
}
