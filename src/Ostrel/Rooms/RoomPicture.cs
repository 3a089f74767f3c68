using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Input;
using Ostrel.Models;
using Ostrel.Scenes;
using Ostrel.UI;

namespace Ostrel.Rooms;

/// <summary>
/// The picture of a room, in layers: so a bouncing piece, a fading change or a pulsing line cost little, and a room at rest
/// nothing but a rectangle.
/// </summary>
internal sealed class RoomPicture
{
    private const float MostPixels = 4096;

    private readonly RoomDetail _detail = new();
    private RoomPainter? _painter;
    private RoomLayer _room = new();
    private RoomLayer _old = new();
    private RoomCutout? _lifted;
    private RoomCutout? _outlined;
    private RoomShot _shot;
    private Vector2 _whole;
    private bool _hasChanged = true;
    private bool _isStale = true;
    private bool _keepsOld;

    /// <summary>How much is left of the picture before the last change.</summary>
    public float OldOpacity { get; set; }

    public float OutlineOpacity { get; set; }

    /// <summary>Other pieces stand in the room.</summary>
    public void NoteChange() => _hasChanged = true;

    /// <summary>Leaves the picture as it is now above the next one.</summary>
    public void KeepOld()
    {
        _keepsOld = _room.IsDrawn;
        OldOpacity = 1;
    }

    /// <summary>Takes a piece out of the room's picture, so that it can move.</summary>
    /// <param name="piece">The piece.</param>
    /// <param name="room">What it needs for that.</param>
    public void Lift(RoomPiece piece, Extent room)
    {
        _isStale |= _lifted?.Piece != piece;
        Drop();
        _lifted?.Layer.Clear();
        _lifted = new RoomCutout(piece, room) { IsMoving = true };
    }

    public void Move(Matrix4x4 move)
    {
        if (_lifted != null)
        {
            _lifted.Piece.Move = move;
            _lifted.IsStale = true;
        }
    }

    /// <summary>The piece stands still again. It goes back into the room's picture when that is drawn next.</summary>
    public void Drop()
    {
        Move(Matrix4x4.Identity);
        if (_lifted != null)
        {
            _lifted.IsMoving = false;
        }
    }

    /// <summary>Draws a line around a piece, or around none.</summary>
    public void Outline(RoomPiece? piece, Extent room)
    {
        _outlined?.Layer.Clear();
        _outlined = piece == null ? null : new RoomCutout(piece, room);
    }

    /// <returns>Whether something had to be drawn.</returns>
    public bool Draw(IGraphics graphics, RoomContents contents, in RoomShot shot)
    {
        _painter ??= new RoomPainter();
        if (_keepsOld)
        {
            TakeOld(graphics, _painter, contents);
        }
        else if (OldOpacity == 0)
        {
            _old.Clear();
        }

        float pixelsAUnit = _detail.Choose(isMoving: _shot != shot && _room.IsDrawn) / (UiView.WorldUnitsAPixel * UiCanvas.UnitsAWorldUnit);
        pixelsAUnit = MathF.Min(pixelsAUnit, MostPixels / MathF.Max(shot.Size.X, shot.Size.Y));
        var whole = new Vector2(MathF.Ceiling(shot.Size.X * pixelsAUnit), MathF.Ceiling(shot.Size.Y * pixelsAUnit));
        bool isNew = _hasChanged || _isStale || shot != _shot || whole != _whole;
        if (isNew)
        {
            (_shot, _whole) = (shot, whole);
            DrawRoom(graphics, _painter, contents);
        }

        bool drawsLifted = _lifted != null && (isNew || _lifted.IsStale);
        if (drawsLifted)
        {
            _lifted!.Begin(graphics, shot, whole);
            _painter.DrawAlone(graphics, _lifted.Piece, _lifted.Layer, _room);
        }

        bool drawsOutline = _outlined != null && (isNew || _outlined.IsStale);
        if (drawsOutline)
        {
            _outlined!.Begin(graphics, shot, whole);
            _painter.DrawOutline(graphics, _outlined.Piece, _outlined.Layer, _room);
        }

        return isNew || drawsLifted || drawsOutline;
    }

    public void AddTo(QuadList quads, Area place, Ink ink)
    {
        _room.AddTo(quads, place, ink);
        if (OldOpacity > 0)
        {
            _old.AddTo(quads, place, Ink.Lerp(default, ink, OldOpacity));
        }

        _lifted?.Layer.AddTo(quads, place, ink);
        if (_outlined != null && _lifted is not { IsMoving: true })
        {
            _outlined.Layer.AddTo(quads, place, Ink.Lerp(default, ink, OutlineOpacity));
        }
    }

    /// <summary>Gives the memory on the graphics card back.</summary>
    public void Clear()
    {
        _room.Clear();
        _old.Clear();
        _lifted?.Layer.Clear();
        _outlined?.Layer.Clear();
        _painter?.Clear();
    }

    /// <summary>The pieces are still those from before the change.</summary>
    private void TakeOld(IGraphics graphics, RoomPainter painter, RoomContents contents)
    {
        _keepsOld = false;
        if (_lifted != null)
        {
            Drop();
            DrawPieces(graphics, painter, contents);
        }

        (_room, _old) = (_old, _room);
    }

    private void DrawRoom(IGraphics graphics, RoomPainter painter, RoomContents contents)
    {
        if (_hasChanged)
        {
            contents.Refresh();
            painter.DrawShadows(graphics, contents.Pieces, contents.Blind);
        }

        (_hasChanged, _isStale) = (false, false);
        DrawPieces(graphics, painter, contents);
    }

    private void DrawPieces(IGraphics graphics, RoomPainter painter, RoomContents contents)
    {
        if (_lifted is { IsMoving: false })
        {
            _lifted.Layer.Clear();
            _lifted = null;
        }

        _room.Begin(graphics, _shot, _whole, new Area(Vector2.Zero, _whole));
        painter.DrawRoom(graphics, contents.Pieces, _lifted?.Piece);
    }
}
