using System.Numerics;
using Ostrel.Scenes;

namespace Ostrel.Text;

/// <summary>Puts accents and the like onto the character before them, one over the other.</summary>
internal sealed class MarkPlacer
{
    private float _centre;
    private float _top;
    private float _bottom;
    private float _small;

    /// <param name="bounds">The character that marks may follow.</param>
    /// <param name="advance">How far the pen has moved on since.</param>
    /// <param name="small">The height of small letters, for which fonts design their marks.</param>
    public void Begin(Area bounds, float advance, float small)
    {
        _centre = bounds.Centre.X - advance;
        _top = MathF.Max(bounds.End.Y, small);
        _bottom = MathF.Min(bounds.Corner.Y, 0);
        _small = small;
    }

    /// <summary>How far the mark must be moved from the pen.</summary>
    public Vector2 Place(int character, Area mark)
    {
        bool isAccent = character is (>= 0x300 and <= 0x36F) or (>= 0x1AB0 and <= 0x1AFF)
            or (>= 0x1DC0 and <= 0x1DFF) or (>= 0x20D0 and <= 0x20FF);
        if (!isAccent && mark.Corner.X < 0)
        {
            return Vector2.Zero; // other scripts' marks are drawn where they belong, to the left of the pen
        }

        float up = 0;
        if (mark.Corner.Y >= _small)
        {
            up = _top - _small;
            _top += mark.End.Y - _small;
        }
        else if (mark.End.Y <= 0)
        {
            up = _bottom;
            _bottom += mark.Corner.Y;
        }

        return new Vector2(_centre - mark.Centre.X, up);
    }
}
