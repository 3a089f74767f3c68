using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.Timing;
using Ostrel.UI;

namespace Ostrel.Figures;

/// <summary>Shows a figure made of parts and plays its animations. Its drawing fills the rectangle.</summary>
public sealed class Figure : Graphic, IEveryFrame
{
    /// <summary>One animation glides into the next in this time.</summary>
    private const float BlendTime = .12f;

    private FigureData? _data;
    private FigureAnimation? _current;
    private FigurePose[] _poses = [];
    private FigurePose[] _before = [];
    private Matrix3x2[] _places = [];
    private float _time;
    private float _blend = 1;
    private bool _loops;

    public Figure() => IsTarget = false;

    public FigureData? Data
    {
        get => _data;
        set
        {
            _data = value;
            int count = value?.Parts.Length ?? 0;
            (_poses, _before, _places) = (new FigurePose[count], new FigurePose[count], new Matrix3x2[count]);
            Array.Fill(_poses, FigurePose.Rest);
            _current = null;
            Refresh();
        }
    }

    /// <summary>A part that isn't shown, where there is no room for it.</summary>
    public string Without { get; set; } = "";

    /// <summary>What it does when nothing else plays.</summary>
    public string Idle { get; set; } = "stand";

    [RuntimeOnly]
    public string Current => _current?.Name ?? "";

    /// <summary>Plays an animation from its start; one that doesn't repeat goes over into <see cref="Idle"/>.</summary>
    /// <param name="name">The animation; an unknown one changes nothing.</param>
    /// <param name="loops">Whether it repeats; without a word, as the animation says.</param>
    /// <returns>How long it takes.</returns>
    public float Play(string name, bool? loops = null)
    {
        if (_data?.Animations.GetValueOrDefault(name) is not { } animation)
        {
            return 0;
        }

        _poses.CopyTo(_before, 0);
        _blend = _current == null ? 1 : 0;
        _current = animation;
        _loops = loops ?? animation.Loops;
        _time = 0;
        Pose();
        return animation.Duration;
    }

    public void EveryFrame()
    {
        if (_current == null)
        {
            return;
        }

        _time += Clock.UnscaledStep;
        _blend = MathF.Min(_blend + Clock.UnscaledStep / BlendTime, 1);
        if (_time >= _current.Duration && !_loops)
        {
            Play(Idle, loops: true);
            return;
        }

        if (_time >= _current.Duration)
        {
            float start = _current.RepeatFrom;
            _time = start + (_time - start) % (_current.Duration - start);
        }

        Pose();
    }

    protected override void OnEnable()
    {
        if (_current == null)
        {
            Play(Idle, loops: true);
        }
    }

    protected override void Build(QuadList quads, float opacity)
    {
        if (_data == null)
        {
            return;
        }

        var area = Rect.Rect;
        var scale = area.Size / _data.Size;
        var ink = Ink.Mix(Colour, opacity);
        for (int i = 0; i < _places.Length; i++)
        {
            var (part, pose) = (_data.Parts[i], _poses[i]);
            var local = Matrix3x2.CreateScale(pose.Scale, part.Pivot)
                * Matrix3x2.CreateRotation(pose.Turn * MathF.PI / 180, part.Pivot)
                * Matrix3x2.CreateTranslation(pose.Offset);
            _places[i] = part.Parent < 0 ? local : local * _places[part.Parent];
            if (part.Pictures.Length > 0 && part.Name != Without)
            {
                var sprite = Find(part, pose.Shown);
                var corner = Place(i, sprite.Offset + sprite.Size with { X = 0 });
                var end = Place(i, sprite.Offset);
                quads.Add(sprite.Page, corner, Place(i, sprite.Offset + sprite.Size) - corner, end - corner, sprite.Source, ink);
            }
        }

        // From the drawing, where y grows downwards, into the rectangle.
        Vector2 Place(int part, Vector2 point)
        {
            point = Vector2.Transform(point, _places[part]) * scale;
            return new Vector2(area.Corner.X + point.X, area.End.Y - point.Y);
        }
    }

    private static Sprite Find(FigurePart part, string? shown)
    {
        foreach (var (name, sprite) in part.Pictures)
        {
            if (name == shown)
            {
                return sprite;
            }
        }

        return part.Pictures[0].Sprite;
    }

    private void Pose()
    {
        for (int i = 0; i < _poses.Length; i++)
        {
            var pose = _current!.At(i, _time);
            _poses[i] = _blend < 1 ? _before[i].Blend(pose, _blend) : pose;
        }

        Refresh();
    }
}
