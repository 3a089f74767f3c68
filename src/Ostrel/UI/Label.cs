using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Text;

namespace Ostrel.UI;

/// <summary>A text. Its glyphs are drawn at the size at which they are shown, so it is sharp in any window.</summary>
public sealed class Label : Graphic
{
    private const string KeyMark = "&key.";

    /// <summary>The outline's stroke as a share of the text size; half of it shows.</summary>
    private const float OutlineShare = .2f;

    private readonly TextLayout _layout = new();
    private TextStyle _style = new() { HasTags = true, LineDistance = 1.35f, Horizontal = HorizontalAlignment.Centre, Vertical = VerticalAlignment.Middle };
    private string _text = "";
    private string _font = FontBook.Default;
    private Colour _outline = Colour.Clear;
    private bool _growsWithText;
    private float _largestWidth;
    private bool _isSet;
    private bool _lacksLetters;
    private Vector2 _setSize;
    private float _pixelsAUnit;
    private int _atlasVersion;

    public Label()
    {
        IsTarget = false;
        TextSize = 34;
    }

    /// <summary>What it says; "&amp;key." and a key stands for a text of the player's language until the window is localised.</summary>
    public string Text
    {
        get => _text;
        set
        {
            if (_text != value)
            {
                _text = value ?? "";
                Reset();
            }
        }
    }

    /// <summary>The key of a localised text.</summary>
    public string Key
    {
        get => _text.StartsWith(KeyMark, StringComparison.Ordinal) ? _text[KeyMark.Length..] : "";
        set
        {
            if (value.Length > 0)
            {
                Text = KeyMark + value;
            }
        }
    }

    /// <summary>A name of the <see cref="FontBook"/>.</summary>
    public string Font
    {
        get => _font;
        set
        {
            _font = value;
            Reset();
        }
    }

    public float TextSize
    {
        get => _style.Size;
        set => SetStyle(_style with { Size = value });
    }

    /// <summary>A text too long for its place shrinks down to this size; 0 leaves it as it is.</summary>
    public float SmallestSize
    {
        get => _style.SmallestSize;
        set => SetStyle(_style with { SmallestSize = value });
    }

    public HorizontalAlignment Align
    {
        get => _style.Horizontal;
        set => SetStyle(_style with { Horizontal = value });
    }

    public VerticalAlignment Stands
    {
        get => _style.Vertical;
        set => SetStyle(_style with { Vertical = value });
    }

    public bool Wraps
    {
        get => _style.Wraps;
        set => SetStyle(_style with { Wraps = value });
    }

    /// <summary>Whether wrapped lines get about the same length.</summary>
    public bool IsBalanced
    {
        get => _style.IsBalanced;
        set => SetStyle(_style with { IsBalanced = value });
    }

    public float LineDistance
    {
        get => _style.LineDistance;
        set => SetStyle(_style with { LineDistance = value });
    }

    public TextOverflow Overflow
    {
        get => _style.Overflow;
        set => SetStyle(_style with { Overflow = value });
    }

    /// <summary>Whether tags such as colours are carried out; off for what players type.</summary>
    public bool HasTags
    {
        get => _style.HasTags;
        set => SetStyle(_style with { HasTags = value });
    }

    /// <summary>The colour of the round outline and its lower edge; clear for none.</summary>
    public Colour Outline
    {
        get => _outline;
        set => Set(ref _outline, value);
    }

    /// <summary>Whether its rectangle follows the text: in height if it wraps, else in both directions.</summary>
    public bool GrowsWithText
    {
        get => _growsWithText;
        set
        {
            _growsWithText = value;
            Reset();
        }
    }

    /// <summary>How wide a text gets that grows; a longer one shrinks as far as <see cref="SmallestSize"/> lets it. 0 sets no limit.</summary>
    public float LargestWidth
    {
        get => _largestWidth;
        set
        {
            _largestWidth = value;
            Reset();
        }
    }

    /// <summary>The text as it is set into the rectangle now: lines, measured width and height, places of characters.</summary>
    public TextLayout Layout
    {
        get
        {
            if ((!_isSet || _setSize != Rect.Size) && FontBook.TryGet(_font) is { } fonts)
            {
                _isSet = true;
                _setSize = Rect.Size;
                var style = _style with { Fonts = fonts };
                var box = _growsWithText ? new Vector2(Wraps ? _setSize.X : float.PositiveInfinity, float.PositiveInfinity) : _setSize;
                if (_growsWithText && !Wraps && _largestWidth > 0)
                {
                    // Its lines stand in a box of their own width, however much of the room they need.
                    _layout.Set(_text, style, _largestWidth);
                    box.X = _layout.Width;
                }

                _layout.Set(_text, style, box.X, box.Y);
                NoteMissingLetters(fonts.More);
            }

            return _layout;
        }
    }

    private protected override bool NeedsRebuild => _atlasVersion != GlyphAtlas.Main.Version || _pixelsAUnit != FindPixelsAUnit();

    protected override void OnEnable()
    {
        if (_lacksLetters)
        {
            _lacksLetters = false;
            Reset();
        }

        Grow();
    }

    protected override void Build(QuadList quads, float opacity)
    {
        var layout = Layout;
        if (!_isSet)
        {
            return;
        }

        _pixelsAUnit = FindPixelsAUnit();
        var atlas = GlyphAtlas.Main;
        atlas.FitTo(Input.UiView.WorldUnitsAPixel);
        _atlasVersion = atlas.Version;
        var writer = new GlyphWriter(quads, atlas, layout, Transform, _pixelsAUnit);
        var corner = new Vector2(Rect.Rect.Corner.X, Rect.Rect.End.Y);
        if (_outline.A > 0)
        {
            float stroke = layout.Size * OutlineShare;
            var ink = Ink.Mix(_outline, opacity * Alpha);
            writer.Write(corner - new Vector2(0, MathF.Round(stroke * .35f * _pixelsAUnit) / _pixelsAUnit), stroke / 2, ink, opacity, usesTags: false);
            writer.Write(corner, stroke / 2, ink, opacity, usesTags: false);
        }

        writer.Write(corner, 0, Ink.Mix(Colour, opacity), opacity * Alpha, usesTags: true);
    }

    /// <summary>Pixels for a canvas unit when everything is at rest: small scales are movements, and the glyphs are stretched along.</summary>
    private float FindPixelsAUnit()
    {
        const float movement = .35f;
        float scale = Transform.Scale.Y * UiCanvas.UnitsAWorldUnit;
        scale = MathF.Abs(scale - 1) < movement ? 1 : MathF.Max(MathF.Round(scale * 4) / 4, .25f);
        return scale / (Input.UiView.WorldUnitsAPixel * UiCanvas.UnitsAWorldUnit);
    }

    /// <summary>Boxes stand for letters whose font is still being opened; once it is there, the text is set again.</summary>
    private void NoteMissingLetters(Task fonts)
    {
        if (fonts.IsCompleted || _lacksLetters)
        {
            return;
        }

        foreach (ref readonly var glyph in _layout.Glyphs)
        {
            _lacksLetters |= glyph.Glyph == FontFace.MissingGlyph;
        }

        if (_lacksLetters && IsEnabled)
        {
            StartRoutine(SetAgain(fonts));
        }
    }

    private IEnumerator<Wait> SetAgain(Task fonts)
    {
        yield return Wait.Until(() => fonts.IsCompleted);
        _lacksLetters = false;
        Reset();
    }

    private void SetStyle(TextStyle style)
    {
        _style = style;
        Reset();
    }

    private void Reset()
    {
        _isSet = false;
        Refresh();
        if (IsEnabled)
        {
            Grow();
        }
    }

    private void Grow()
    {
        if (_growsWithText && FontBook.TryGet(_font) != null)
        {
            var layout = Layout;
            Rect.Size = new Vector2(Wraps ? Rect.Size.X : layout.Width, layout.Height);
        }
    }
}
