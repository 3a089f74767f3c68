using System.Numerics;
using Ostrel.Models;

namespace Ostrel.Dioramas;

/// <summary>A piece, or a line around it, in a picture of its own that lies over the others.</summary>
internal sealed class Cutout
{
    public PictureLayer Layer { get; } = new();

    /// <summary>Without one it shows nothing.</summary>
    public Piece? Piece { get; private set; }

    /// <summary>What it needs, also while it moves.</summary>
    public Extent Room { get; private set; }

    /// <summary>From where the piece stands to where it is seen.</summary>
    public Matrix4x4 Move { get; private set; } = Matrix4x4.Identity;

    /// <summary>Whether the piece is on its way.</summary>
    public bool IsMoving { get; private set; }

    /// <summary>Lies below the piece until the picture has its shadow.</summary>
    public Shade? Shade { get; private set; }

    /// <summary>Whether it has to be drawn anew.</summary>
    public bool IsStale { get; set; }

    public void Show(Piece? piece, Extent room) => (Piece, Room, Move, IsMoving, Shade, IsStale) = (piece, room, Matrix4x4.Identity, false, null, true);

    public void Add(Shade shade) => (Shade, Room, IsStale) = (shade, Room.Include(shade.Extent), true);

    /// <summary>Takes the shade away as the picture gets its own.</summary>
    public void Fade(float share)
    {
        if (Shade != null)
        {
            float opacity = MathF.Min(MathF.Min(1, Shade.Opacity + Timing.Clock.UnscaledStep / Shade.Rise), 1 - share);
            IsStale |= opacity != Shade.Opacity;
            Shade.Opacity = opacity;
            Shade = share < 1 ? Shade : null;
        }
    }

    /// <summary>Without a move the piece stands still again.</summary>
    public void Set(Matrix4x4? move) => (Move, IsMoving, IsStale) = (move ?? Matrix4x4.Identity, move != null, true);
}
