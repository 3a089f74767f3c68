using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Models;
using Ostrel.Scenes;
using Ostrel.Timing;

namespace Ostrel.Dioramas;

/// <summary>
/// Soon after something has come or gone, corrects the picture where one sees that the light has changed: nothing should leave its shade behind.
/// The finest differences are left to the next whole picture.
/// </summary>
internal sealed class Correction
{
    private const float FadeTime = .1f;

    /// <summary>How much of it is drawn in a frame. It is small, and the player looks there.</summary>
    private const int Steps = 4;

    /// <summary>So many pixels around it have to be there, too, for the shade of its creases.</summary>
    private const float Edge = 32;

    private readonly Draft _draft;
    private readonly Area _part;
    private float _opacity;

    /// <param name="shown">What the picture shows.</param>
    /// <param name="pieces">The same pieces in their new light.</param>
    /// <param name="pixels">The pixels of the picture.</param>
    /// <param name="layer">Where it is drawn before it is seen.</param>
    /// <param name="painter">Draws it.</param>
    public Correction(in Look shown, IReadOnlyList<LitPiece> pieces, Area pixels, PictureLayer layer, DioramaPainter painter)
    {
        Look = shown with { Pieces = pieces };
        _draft = new Draft(Look, layer, painter);
        _part = Look.GetRelit(shown).Intersect(pixels);
        if (_part.IsEmpty)
        {
            _opacity = 1;
        }
        else
        {
            _draft.AddPicture(new Area(_part.Corner - new Vector2(Edge), _part.Size + new Vector2(2 * Edge)).Intersect(pixels));
        }
    }

    /// <summary>What the picture shows when this is done.</summary>
    public Look Look { get; }

    public bool IsDone => _opacity >= 1;

    public float Opacity => _opacity;

    /// <returns>Whether the picture looks different now.</returns>
    public bool Continue(IGraphics graphics, PictureLayer picture)
    {
        if (!_draft.IsDone)
        {
            _draft.Continue(graphics, Steps);
            return false;
        }

        float before = _opacity;
        _opacity = MathF.Min(1, before + Clock.UnscaledStep / FadeTime);
        _draft.Layer.Blend(graphics, _part, picture, (_opacity - before) / (1 - before));
        return true;
    }
}
