using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Input;
using Ostrel.Models;
using Ostrel.Scenes;
using Ostrel.Timing;
using Ostrel.UI;

namespace Ostrel.Dioramas;

/// <summary>
/// The picture of a diorama. At rest it is one rectangle. A piece that comes has a layer of its own, and the picture is mended where
/// another one stood; the new light of everything else is drawn bit by bit behind the scenes and then fades in.
/// </summary>
internal sealed class DioramaPicture(Quality quality)
{
    /// <summary>Twice the height of a tall window on the largest usual screens: only halves of a picture are smooth.</summary>
    private const float MostPixels = 5376;

    private const float FadeTime = .3f;

    /// <summary>How much of the next picture is drawn in a frame, while this one is seen and before anything is.</summary>
    private readonly (int Seen, int Hidden) _steps = quality < Quality.High ? (1, 4) : (4, 8);

    private readonly Sharpness _sharpness = new(quality);
    private readonly DioramaPainter _painter = new(quality);
    private readonly Foreground _foreground = new();
    private PictureLayer _front = new();
    private PictureLayer _back = new();
    private Look? _shown;
    private Draft? _draft;
    private Draft? _preparation;
    private Correction? _correction;
    private bool _isCorrected;

    /// <summary>Whether a piece has come whose shadows the picture doesn't show yet.</summary>
    private bool _isBehind;

    private float _fade;

    /// <summary>A piece that moves. Taken out of the diorama meanwhile, it fades with the picture in which it stood.</summary>
    public Cutout Lifted { get; } = new();

    /// <summary>A piece with a line around it.</summary>
    public Cutout Outlined { get; } = new();

    public float OutlineOpacity { get; set; }

    public Occlusion? Occlusion { get; set; }

    /// <summary>Whether it shows everything as it is. As long as there is no first picture it shows nothing.</summary>
    public bool IsFinished { get; private set; }

    /// <summary>From 0 to 1, how much of the first picture is drawn.</summary>
    public float Progress => _shown != null ? 1 : _draft?.Progress ?? 0;

    /// <returns>Whether something looks different now.</returns>
    public bool Draw(IGraphics graphics, Diorama diorama, in Shot shot)
    {
        if (diorama.Pieces.Count == 0)
        {
            return false;
        }

        bool isFading = _fade > 0;
        _fade = MathF.Max(0, _fade - Clock.UnscaledStep / FadeTime);
        bool isMoving = _shown is { } last && shot != last.Shot;
        var wanted = new Look(diorama.Pieces, shot, GetSize(shot.Size, _sharpness.Choose(isMoving)), Occlusion, Without: null);
        wanted = wanted with { Without = wanted.TryFind(Lifted.Piece)?.Piece };
        FindMemory(graphics, isAtRest: _shown == wanted && _draft == null && wanted.Without == null && Outlined.Piece == null);
        bool isNew = _shown is { } shown
            ? Follow(graphics, diorama, shown, wanted, isMoving)
            : diorama.IsReady && Continue(graphics, diorama, wanted, _steps.Hidden);
        if (_fade == 0 && Lifted.Piece != wanted.Without)
        {
            Lifted.Show(null, default);
        }

        Lifted.Fade(_correction?.Opacity ?? (diorama.IsReady && _shown?.Pieces == wanted.Pieces ? 1 : 0));
        IsFinished = diorama.IsReady && _shown == wanted && !_isCorrected && _painter.Shadows.AreRight && _fade == 0;
        return DrawCutouts(graphics, isNew) || isFading;
    }

    /// <summary>Gives back what a finished picture doesn't need while nobody looks at it: all but the picture itself and the shadows.</summary>
    public void Rest()
    {
        if (_shown is { } shown && _draft == null && _correction == null)
        {
            _fade = 0;
            _preparation = new Draft(shown, _back, _painter);
            foreach (var layer in (ReadOnlySpan<PictureLayer>)[_back, Lifted.Layer, Outlined.Layer])
            {
                layer.Clear();
            }

            _preparation.AddMemory(_back, Lifted.Layer, Outlined.Layer);
        }
    }

    public void AddTo(QuadList quads, Area place, Ink ink)
    {
        if (_shown is not { } shown)
        {
            return;
        }

        _front.AddTo(quads, place, ink);
        if (_fade > 0)
        {
            _back.AddTo(quads, place, Ink.Lerp(default, ink, _fade));
        }

        if (Lifted.Piece != null)
        {
            Lifted.Layer.AddTo(quads, place, shown.Without == Lifted.Piece ? ink : Ink.Lerp(default, ink, _fade));
        }

        if (Outlined.Piece != null && !Lifted.IsMoving)
        {
            Outlined.Layer.AddTo(quads, place, Ink.Lerp(default, ink, OutlineOpacity));
        }
    }

    /// <summary>What it shows, as something that can hide what lies behind.</summary>
    /// <param name="place">Its rectangle in the world.</param>
    public Foreground GetForeground(Area place)
    {
        _foreground.Still = _front.GetForeground(place);
        _foreground.Moving = Lifted.Piece == null ? default : Lifted.Layer.GetForeground(place);
        return _foreground;
    }

    /// <summary>Gives the memory on the graphics card back.</summary>
    public void Clear()
    {
        foreach (var layer in (ReadOnlySpan<PictureLayer>)[_front, _back, Lifted.Layer, Outlined.Layer])
        {
            layer.Clear();
        }

        _painter.Shadows.Clear();
    }

    private static Extent GetExtent(Piece? piece) => piece?.Extent ?? Extent.Nothing;

    private static Vector2 GetSize(Vector2 canvas, int detail)
    {
        float pixelsAUnit = detail / (UiView.WorldUnitsAPixel * UiCanvas.UnitsAWorldUnit);
        pixelsAUnit = MathF.Min(pixelsAUnit, MostPixels / MathF.Max(canvas.X, canvas.Y));
        return new Vector2(MathF.Round(canvas.X * pixelsAUnit), MathF.Round(canvas.Y * pixelsAUnit));
    }

    /// <summary>After a rest, finds back what was given away then, unless somebody needs it this very moment.</summary>
    private void FindMemory(IGraphics graphics, bool isAtRest)
    {
        if (isAtRest)
        {
            _preparation?.Continue(graphics, 1);
        }

        if (!isAtRest || _preparation?.IsDone == true)
        {
            _preparation = null;
        }
    }

    /// <summary>Draws what has changed, the urgent things first.</summary>
    private bool Follow(IGraphics graphics, Diorama diorama, in Look shown, in Look wanted, bool isMoving)
    {
        Extent gone = shown.GetNew(wanted), changed = wanted.GetNew(shown).Include(gone);
        if (changed != Extent.Nothing)
        {
            bool isLifted = wanted.Without != null && wanted.GetNew(shown) == wanted.Without.Extent && !isMoving;
            if (isLifted)
            {
                // The old shadows still lie all around, so they have to lie here, too; those of a piece that had only just come lie nowhere yet.
                Mend(graphics, wanted with { Size = shown.Size, Pieces = wanted.GetIn(shown) }, _isBehind && gone != Extent.Nothing ? _painter.Shadows.GetReach(gone) : gone);
                _isBehind = true;
            }

            _painter.Shadows.Follow(graphics, diorama, changed);
            return isLifted || (isMoving ? Redraw(graphics, wanted) : FadeTo(graphics, wanted));
        }

        if (isMoving)
        {
            return Redraw(graphics, wanted);
        }

        if (shown.Without != wanted.Without)
        {
            return Mend(graphics, shown with { Without = wanted.Without }, GetExtent(shown.Without).Include(GetExtent(wanted.Without)));
        }

        if (diorama.IsReady && _fade == 0 && shown.Pieces != wanted.Pieces)
        {
            return Correct(graphics, shown, wanted);
        }

        if (shown != wanted || _isCorrected || !_painter.Shadows.AreRight)
        {
            return diorama.IsReady && _fade == 0 && Continue(graphics, diorama, wanted, _steps.Seen);
        }

        // Until the picture before has faded, which lacks the piece, that stays in its own layer; with a shade of its own, until the others' light is known.
        if (_fade == 0 && (diorama.IsReady || Lifted.Shade == null) && Lifted is { Piece: { } piece, IsMoving: false })
        {
            Lifted.Show(null, default);
            return Mend(graphics, shown with { Without = null }, piece.Extent);
        }

        return false;
    }

    /// <summary>Draws everything at once.</summary>
    private bool Redraw(IGraphics graphics, in Look look)
    {
        (_shown, _draft, _correction, _isCorrected, _isBehind, _fade) = (look, null, null, false, false, 0);
        _front.Reserve(look.Size, look.Pixels);
        _painter.Draw(graphics, _front, look, _front.Pixels, look.Pieces);
        _painter.DrawOcclusion(graphics, _front, look, _front.Pixels);
        return true;
    }

    /// <summary>Draws a part of the picture anew.</summary>
    private bool Mend(IGraphics graphics, in Look look, Extent extent)
    {
        (_shown, _draft, _correction) = (look, null, null);
        if (extent != Extent.Nothing)
        {
            var part = look.GetPixels(extent).Intersect(_front.Pixels);
            _painter.Draw(graphics, _front, look, part, look.Pieces);
            _painter.DrawOcclusion(graphics, _front, look, part);
        }

        return true;
    }

    /// <summary>Takes over the new light of pieces that have not changed themselves. The next whole picture follows.</summary>
    private bool Correct(IGraphics graphics, in Look shown, in Look wanted)
    {
        if (_correction?.Look.Pieces != wanted.Pieces)
        {
            (_correction, _draft) = (new Correction(shown, wanted.Pieces, _front.Pixels, _back, _painter), null);
        }

        bool isNew = !_correction.IsDone && _correction.Continue(graphics, _front);
        if (_correction.IsDone)
        {
            (_shown, _correction, _isCorrected, _isBehind) = (_correction.Look, null, true, false);
        }

        return isNew;
    }

    private bool FadeTo(IGraphics graphics, in Look look)
    {
        (_front, _back) = (_back, _front);

        // Nobody sees how coarse the first moments are.
        Redraw(graphics, look with { Size = GetSize(look.Shot.Size, 1) });
        _fade = 1;
        return true;
    }

    /// <summary>Goes on with the next picture, which takes the place of this one when it is finished.</summary>
    private bool Continue(IGraphics graphics, Diorama diorama, in Look look, int steps)
    {
        if (_draft?.Look != look)
        {
            _draft = new Draft(look, _back, _painter);
            if (_shown == null)
            {
                _draft.AddPreparations(_front, Lifted.Layer, Outlined.Layer);
            }

            _painter.Shadows.AddTo(_draft, diorama);
            _draft.AddPicture(look.Pixels);
        }

        _draft.Continue(graphics, steps);
        if (!_draft.IsDone)
        {
            return false;
        }

        _fade = _isCorrected ? 1 : 0;
        (_front, _back, _shown, _draft, _isCorrected, _isBehind) = (_back, _front, look, null, false, false);
        return true;
    }

    private bool DrawCutouts(IGraphics graphics, bool isNew)
    {
        if (_shown is not { } shown)
        {
            return false;
        }

        foreach (var cutout in (ReadOnlySpan<Cutout>)[Lifted, Outlined])
        {
            if ((isNew || cutout.IsStale) && shown.TryFind(cutout.Piece) is { } piece)
            {
                // Nobody sees how coarse a moving piece is, but everybody sees it wait for new memory.
                bool isCoarse = cutout.IsMoving && quality < Quality.High;
                isCoarse |= cutout == Lifted && !cutout.Layer.HasRoomFor(shown.GetPixels(cutout.Room).Size);
                var look = isCoarse ? shown with { Size = GetSize(shown.Shot.Size, 1) } : shown;
                cutout.Layer.Reserve(look.Size, look.GetPixels(cutout.Room));
                if (cutout == Lifted)
                {
                    _painter.DrawAlone(graphics, piece, cutout.Move, cutout.Layer, shown.Shot, _front, cutout.Shade);
                }
                else
                {
                    _painter.DrawOutline(graphics, piece, cutout.Layer, shown.Shot, _front);
                }
            }

            isNew |= cutout.IsStale;
            cutout.IsStale = false;
        }

        return isNew;
    }
}
