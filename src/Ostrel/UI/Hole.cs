using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;

namespace Ostrel.UI;

/// <summary>Cuts its rectangle out of every <see cref="HoleImage"/> below it.</summary>
public sealed class Hole : StageletBehaviour, IUiElement
{
    private Sprite? _corners;
    private Sprite? _frame;

    /// <summary>Shows what a hole of another shape leaves of its rectangle, and takes the colour of the image.</summary>
    public Sprite? Corners
    {
        get => _corners;
        set => Set(ref _corners, value);
    }

    /// <summary>Stands round the hole in its own colours. What it is larger than <see cref="Corners"/> lies outside.</summary>
    public Sprite? Frame
    {
        get => _frame;
        set => Set(ref _frame, value);
    }

    /// <summary>Whether the pointer reaches what lies below.</summary>
    public bool IsOpen { get; set; } = true;

    /// <summary>Whether a place in the world is outside, so that the image is hit there.</summary>
    public bool IsRaycastLocationValid(Vector2 place)
    {
        var inside = Transform.ToLocal(new Vector3(place, 0));
        return !IsEnabled || !IsOpen || !Rect.Rect.Contains(new Vector2(inside.X, inside.Y));
    }

    /// <summary>Where the frame lies: with a border it is as wide round any hole, else it grows with the hole.</summary>
    internal Area Surround(Area hole)
    {
        if (_frame == null || _corners == null)
        {
            return hole;
        }

        var width = (_frame.Size - _corners.Size) / 2 * (_frame.Border == Vector4.Zero ? hole.Size / _corners.Size : Vector2.One);
        return new Area(hole.Corner - width, hole.Size + 2 * width);
    }

    protected override void OnEnable() => Transform.Invalidate();

    protected override void OnDisable() => Transform.Invalidate();

    private void Set(ref Sprite? field, Sprite? value)
    {
        field = value;
        Transform.Invalidate();
    }
}
