using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Models;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;

namespace Ostrel.Dioramas;

/// <summary>
/// Shows a diorama on the canvas, in its whole rectangle. Pieces can be picked, moved and outlined, and the eye can fly. It is drawn
/// into a picture, anew only where something has changed.
/// </summary>
public class DioramaView : Graphic, IAfterUpdates
{
    private DioramaPicture? _picture;
    private Diorama? _diorama;
    private Viewpoint _eye = Viewpoint.Usual;
    private PictureFrame? _frame;
    private Occlusion? _occlusion;

    [RuntimeOnly]
    public Diorama? Diorama
    {
        get => _diorama;
        set
        {
            LeavePicture(rests: false);
            Set(ref _diorama, value);
            if (value?.TakePicture() is { } known)
            {
                known.Occlusion = _occlusion;
                _picture = known;
            }
        }
    }

    public Viewpoint Eye
    {
        get => _eye;
        set => Set(ref _eye, value);
    }

    /// <summary>Where the picture lies; without it, where it suits the canvas best.</summary>
    [RuntimeOnly]
    public PictureFrame? Frame
    {
        get => _frame;
        set => Set(ref _frame, value);
    }

    /// <summary>Shade in creases, if there shall be some.</summary>
    [RuntimeOnly]
    public Occlusion? Occlusion
    {
        get => _occlusion;
        set
        {
            _occlusion = value;
            Picture.Occlusion = value;
        }
    }

    /// <summary>Whether everything is seen in its final light. Until that is so for the first time nothing is seen, and a cover should stay.</summary>
    public bool IsReady => _diorama?.IsReady == true && (Picture.IsFinished || Power == GraphicsPower.None);

    /// <summary>From 0 to 1, how far the first picture is.</summary>
    public float Progress => _diorama == null ? 0 : IsReady ? 1 : (_diorama.Progress + Picture.Progress) / 2;

    private static GraphicsPower Power => RunningGame.Current.Host.Graphics.Power;

    private DioramaPicture Picture => _picture ??= new DioramaPicture(Painter.Quality) { Occlusion = _occlusion };

    private Shot Shot => new(_eye, _frame ?? Fit(Rect.Size), Rect.Size);

    /// <summary>The place that is seen at a point of the UI's world, or null.</summary>
    public DioramaPlace? TryPickPlace(Vector3 world)
    {
        var point = Rect.ToLocal(world);
        var area = Rect.Rect;
        return _diorama?.TryPick(Shot.GetRay(new Vector2(point.X, point.Y) - area.Corner - area.Size / 2));
    }

    /// <summary>Where a place in the diorama is seen, in the UI's world.</summary>
    public Vector3 ToWorld(Vector3 place)
    {
        var area = Rect.Rect;
        return Rect.ToWorld(new Vector3(area.Corner + area.Size / 2 + Shot.GetPoint(place), 0));
    }

    /// <summary>Where something that belongs to a piece is now, also while that moves.</summary>
    public Vector3 Carry(Piece piece, Vector3 place) => _picture?.Lifted is { } lifted && lifted.Piece == piece ? Vector3.Transform(place, lifted.Move) : place;

    /// <summary>How far away a place is for what its pieces may hide.</summary>
    public float GetDistance(Vector3 place) => Shot.GetDistance(place);

    /// <summary>The pieces as they are seen now, to hide what lies behind them.</summary>
    public Foreground? GetForeground()
    {
        var area = Rect.Rect;
        Vector3 low = Rect.ToWorld(new Vector3(area.Corner, 0)), high = Rect.ToWorld(new Vector3(area.End, 0));
        return _picture?.GetForeground(new Area(new Vector2(low.X, low.Y), new Vector2(high.X - low.X, high.Y - low.Y)));
    }

    /// <summary>Gives a lifted piece a shadow for as long as the picture has none of it. Once it isn't lifted any more, nothing happens.</summary>
    public void Underlay(Piece piece, Shade shade)
    {
        if (Picture.Lifted.Piece == piece)
        {
            Picture.Lifted.Add(shade);
        }
    }

    /// <summary>Flies from where the eye is now through some stops.</summary>
    public Tween Fly(ReadOnlySpan<Viewpoint> stops, float seconds)
    {
        var flight = new Flight([_eye, .. stops]);
        return Tweens.Start(this, "eye", seconds, share => Eye = flight.At(share), Eases.Linear);
    }

    public virtual void AfterUpdates() => _diorama?.Advance();

    public override void Prepare(IGraphics graphics)
    {
        var size = Rect.Size;
        if (_diorama != null && size.X >= 1 && size.Y >= 1 && Picture.Draw(graphics, _diorama, Shot))
        {
            Refresh();
        }
    }

    /// <summary>Where the picture suits a canvas best.</summary>
    protected virtual PictureFrame Fit(Vector2 canvas) => PictureFrame.Whole;

    /// <summary>Takes a piece out of the picture, so that it can move.</summary>
    /// <param name="piece">The piece.</param>
    /// <param name="room">What it needs on its way.</param>
    protected void Lift(Piece piece, Extent room) => Picture.Lifted.Show(piece, room);

    /// <summary>Moves the lifted piece; without a move it stands still again, and goes back into the picture.</summary>
    protected void Move(Matrix4x4? move) => Picture.Lifted.Set(move);

    /// <summary>Draws a pulsing line around a piece, or around none.</summary>
    protected void Outline(Piece? piece)
    {
        const float margin = .05f, seconds = 1.4f;
        var extent = piece?.Extent ?? default;
        Picture.Outlined.Show(piece, new Extent(extent.Low - new Vector3(margin), extent.High + new Vector3(margin)));
        Tweens.Start(this, "outline", seconds, share =>
        {
            Picture.OutlineOpacity = .88f + .12f * MathF.Cos(share * MathF.Tau);
            Refresh();
        }, Eases.Linear).Repeat(piece == null ? 1 : int.MaxValue);
    }

    protected override void Build(QuadList quads, float opacity) => _picture?.AddTo(quads, Rect.Rect, Ink.Mix(Colour, opacity));

    protected override void OnDestroy() => LeavePicture(rests: true);

    private void LeavePicture(bool rests)
    {
        if (_picture != null)
        {
            _diorama?.LeavePicture(_picture, rests);
            _picture = null;
        }
    }
}
