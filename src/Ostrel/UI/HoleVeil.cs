using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;

namespace Ostrel.UI;

/// <summary>Darkens its rectangle but for a hole, through which the pointer reaches what lies below.</summary>
public sealed class HoleVeil : Graphic
{
    /// <summary>How thick the frame is.</summary>
    private const float FrameWidth = 6;

    private Area _hole;
    private Sprite? _corners;
    private Sprite? _frame;

    public HoleVeil() => TouchFilter = place => !_hole.Contains(place);

    /// <summary>The middle of the hole, seen from the pivot.</summary>
    public Vector2 HolePlace
    {
        get => _hole.Centre;
        set => SetHole(value, _hole.Size);
    }

    public Vector2 HoleSize
    {
        get => _hole.Size;
        set => SetHole(_hole.Centre, value);
    }

    /// <summary>Fills what a round hole leaves of its corners.</summary>
    public Sprite? Corners
    {
        get => _corners;
        set => Set(ref _corners, value);
    }

    /// <summary>Stands round the hole in its own colours, just outside.</summary>
    public Sprite? Frame
    {
        get => _frame;
        set => Set(ref _frame, value);
    }

    /// <summary>Cuts the hole round an element, with some room.</summary>
    public void Show(RectTransform element, float room = 12)
    {
        var area = element.Rect;
        var (corner, end) = (ToPlace(area.Corner), ToPlace(area.End));
        SetHole((corner + end) / 2, Vector2.Abs(end - corner) + new Vector2(2 * room));

        Vector2 ToPlace(Vector2 point)
        {
            var place = Transform.ToLocal(element.ToWorld(new Vector3(point, 0)));
            return new Vector2(place.X, place.Y);
        }
    }

    protected override void Build(QuadList quads, float opacity)
    {
        var ink = Ink.Mix(Colour, opacity);
        var (all, hole) = (Rect.Rect, Rect.Rect.Intersect(_hole));
        if (hole.Size.X <= 0 || hole.Size.Y <= 0)
        {
            quads.AddPlain(all, ink);
            return;
        }

        quads.AddPlain(new Area(all.Corner, new Vector2(all.Size.X, hole.Corner.Y - all.Corner.Y)), ink);
        quads.AddPlain(new Area(new Vector2(all.Corner.X, hole.End.Y), new Vector2(all.Size.X, all.End.Y - hole.End.Y)), ink);
        quads.AddPlain(new Area(new Vector2(all.Corner.X, hole.Corner.Y), new Vector2(hole.Corner.X - all.Corner.X, hole.Size.Y)), ink);
        quads.AddPlain(new Area(new Vector2(hole.End.X, hole.Corner.Y), new Vector2(all.End.X - hole.End.X, hole.Size.Y)), ink);
        // They belong to the whole hole, also where it reaches beyond the edge.
        if (_corners != null)
        {
            NineSlice.Add(quads, _corners, _hole, ink);
        }

        if (_frame != null)
        {
            var width = new Vector2(FrameWidth);
            NineSlice.Add(quads, _frame, new Area(_hole.Corner - width, _hole.Size + 2 * width), Ink.Mix(Colour.White, opacity));
        }
    }

    private void SetHole(Vector2 middle, Vector2 size) => Set(ref _hole, new Area(middle - size / 2, size));
}
