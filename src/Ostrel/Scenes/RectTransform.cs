using System.Numerics;

namespace Ostrel.Scenes;

/// <summary>
/// The placement of a UI element: a rectangle that hangs on its parent's. Lengths are canvas units, y grows
/// upwards. Anchors are shares of the parent's rectangle; where the two differ, the element stretches.
/// </summary>
public sealed class RectTransform : Transform
{
    private static readonly Vector2 Middle = new(.5f);

    private Vector2 _anchorMin = Middle;
    private Vector2 _anchorMax = Middle;
    private Vector2 _pivot = Middle;
    private Vector2 _anchoredPosition;
    private Vector2 _sizeDelta;
    private float _depth;
    private Vector2 _size;
    private bool _isSizeKnown;

    internal RectTransform(Scenode node)
        : base(node)
    {
    }

    public Vector2 AnchorMin
    {
        get => _anchorMin;
        set => Set(ref _anchorMin, value);
    }

    public Vector2 AnchorMax
    {
        get => _anchorMax;
        set => Set(ref _anchorMax, value);
    }

    /// <summary>The point that <see cref="AnchoredPosition"/>, turns and scales refer to, as a share of the own rectangle.</summary>
    public Vector2 Pivot
    {
        get => _pivot;
        set => Set(ref _pivot, value);
    }

    /// <summary>From the anchor to the pivot.</summary>
    public Vector2 AnchoredPosition
    {
        get => _anchoredPosition;
        set => Set(ref _anchoredPosition, value);
    }

    /// <summary>The size, less what the anchors span; with anchors in one point it is the size.</summary>
    public Vector2 SizeDelta
    {
        get => _sizeDelta;
        set => Set(ref _sizeDelta, value);
    }

    /// <summary>From the parent's lower left anchor to the own lower left corner.</summary>
    public Vector2 OffsetMin
    {
        get => _anchoredPosition - _sizeDelta * _pivot;
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>From the parent's upper right anchor to the own upper right corner.</summary>
    public Vector2 OffsetMax
    {
        get => _anchoredPosition + _sizeDelta * (Vector2.One - _pivot);
        set => SetOffsets(OffsetMin, value);
    }

    public Vector2 Size
    {
        get
        {
            if (!_isSizeKnown)
            {
                _isSizeKnown = true;
                MarkRead();
                _size = _sizeDelta + ParentSize * (_anchorMax - _anchorMin);
            }

            return _size;
        }

        set => SizeDelta = value - ParentSize * (_anchorMax - _anchorMin);
    }

    public float Width => Size.X;

    public float Height => Size.Y;

    /// <summary>The own rectangle, seen from the pivot.</summary>
    public Area Rect => new(-_pivot * Size, Size);

    /// <summary>The pivot's place, seen from the parent's pivot.</summary>
    public override Vector3 LocalPosition
    {
        get => new(AnchorPoint + _anchoredPosition, _depth);
        set
        {
            if (_depth != value.Z)
            {
                _depth = value.Z;
                Invalidate();
            }

            AnchoredPosition = new Vector2(value.X, value.Y) - AnchorPoint;
        }
    }

    private RectTransform? Parent => Node.Parent?.Transform as RectTransform;

    private Vector2 ParentSize => Parent?.Size ?? Vector2.Zero;

    private Vector2 AnchorPoint =>
        Parent is { } parent ? parent.Size * (_anchorMin + (_anchorMax - _anchorMin) * _pivot - parent._pivot) : Vector2.Zero;

    /// <summary>Where another element lies, seen from the own pivot.</summary>
    public Area Locate(RectTransform element)
    {
        var area = element.Rect;
        return Locate(element.ToWorld(new Vector3(area.Corner, 0)), element.ToWorld(new Vector3(area.End, 0)));
    }

    /// <summary>The same for what lies between two points of the world.</summary>
    public Area Locate(Vector3 corner, Vector3 end)
    {
        var (from, to) = (ToLocal(corner), ToLocal(end));
        return new Area(new Vector2(from.X, from.Y), new Vector2(to.X - from.X, to.Y - from.Y));
    }

    internal override void CopyTo(Transform copy)
    {
        base.CopyTo(copy);
        if (copy is RectTransform rect)
        {
            (rect._anchorMin, rect._anchorMax, rect._pivot) = (_anchorMin, _anchorMax, _pivot);
            (rect._anchoredPosition, rect._sizeDelta, rect._depth) = (_anchoredPosition, _sizeDelta, _depth);
        }
    }

    private protected override void ForgetSize() => _isSizeKnown = false;

    private void SetOffsets(Vector2 min, Vector2 max)
    {
        SizeDelta = max - min;
        AnchoredPosition = min + (max - min) * _pivot;
    }

    private void Set(ref Vector2 field, Vector2 value)
    {
        if (field != value)
        {
            field = value;
            Invalidate();
        }
    }
}
