using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Input;
using Ostrel.Scenes;

namespace Ostrel.UI;

/// <summary>The base of everything that is seen on a canvas. Its quads are built anew only when something about it has changed.</summary>
public abstract class Graphic : Visual, IUiElement, IPointerTarget
{
    /// <summary>What can be tapped reacts on at least this much, also where its picture is smaller.</summary>
    private const float SmallestTouch = 72;

    private readonly QuadList _quads = new();
    private Colour _colour = Colour.White;
    private ClipShape? _clip;
    private int _builtVersion = -1;
    private bool _isDirty = true;

    public Colour Colour
    {
        get => _colour;
        set => Set(ref _colour, value);
    }

    /// <summary>The colour's alpha alone, from 0 to 1.</summary>
    [Templates.RuntimeOnly]
    public float Alpha
    {
        get => _colour.A / 255f;
        set => Colour = _colour.WithAlpha(value);
    }

    /// <summary>Whether the pointer hits it; what is only decoration lets touches through.</summary>
    public bool IsTarget { get; set; } = true;

    /// <summary>Answers touches in the place of the rectangle, for masks with holes.</summary>
    [Templates.RuntimeOnly]
    public Func<Vector2, bool>? TouchFilter { get; set; }

    public sealed override void Draw(Batch batch)
    {
        int version = Transform.Version;
        if (_isDirty || _builtVersion != version || NeedsRebuild)
        {
            _isDirty = false;
            Rebuild();
            _builtVersion = Transform.Version;
        }

        if (!_quads.IsEmpty)
        {
            batch.Clip = _clip;
            _quads.Draw(batch);
            batch.Clip = null;
        }
    }

    public bool IsHit(Vector2 world)
    {
        // What is shrunk to nothing has no place that could be hit.
        if (!IsTarget || !IsEnabled || !Matrix4x4.Invert(Transform.World, out var inverse))
        {
            return false;
        }

        var rect = Reach;
        if (Node.TryGet<IClickHandler>() != null)
        {
            var missing = Vector2.Max(new Vector2(SmallestTouch) - rect.Size, Vector2.Zero);
            rect = new Area(rect.Corner - missing / 2, rect.Size + missing);
        }

        var place = Vector2.Transform(world, inverse);
        if (!rect.Contains(place) || TouchFilter?.Invoke(place) == false)
        {
            return false;
        }

        for (var node = Node; node != null; node = node.Parent)
        {
            // Its own clip area cuts what it shows, not where it answers.
            if (node.TryGet<UiGroup>() is { TakesTouches: false }
                || (node != Node && node.TryGet<ClipArea>() is { IsEnabled: true } area && !area.World.Contains(world)))
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Where it answers the pointer.</summary>
    private protected virtual Area Reach => Rect.Rect;

    /// <summary>Whether something outside its members has changed that its quads depend on.</summary>
    private protected virtual bool NeedsRebuild => false;

    /// <summary>Adds its quads.</summary>
    /// <param name="quads">Takes them, in canvas units around the pivot.</param>
    /// <param name="opacity">What the groups above leave of its colours.</param>
    protected abstract void Build(QuadList quads, float opacity);

    /// <summary>Has the quads built anew before they are drawn next.</summary>
    protected void Refresh() => _isDirty = true;

    /// <summary>Sets a field that the looks depend on.</summary>
    protected void Set<T>(ref T field, T value)
    {
        if (!EqualityComparer<T>.Default.Equals(field, value))
        {
            field = value;
            _isDirty = true;
        }
    }

    private void Rebuild()
    {
        float opacity = 1;
        bool isGrey = false;
        _clip = null;
        for (var node = Node; node != null; node = node.Parent)
        {
            if (node.TryGet<UiGroup>() is { } group)
            {
                opacity *= group.Opacity;
                isGrey |= group.IsGrey;
            }

            if (node.TryGet<ClipArea>() is { IsEnabled: true } area)
            {
                _clip = _clip?.Intersect(area.Shape) ?? area.Shape;
            }
        }

        _quads.Begin(Transform.World, isGrey);
        if (opacity > 0)
        {
            Build(_quads, opacity);
            Node.TryGet<IMeshEffect>()?.ModifyMesh(_quads.Vertices);
        }
    }
}
