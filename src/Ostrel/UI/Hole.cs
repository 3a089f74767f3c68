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

    /// <summary>Stands round the hole in its own colours, and is as much larger as it reaches beyond it.</summary>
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

    private void Set(ref Sprite? field, Sprite? value)
    {
        field = value;
        Transform.Invalidate();
    }
}
