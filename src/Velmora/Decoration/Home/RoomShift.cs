using System.Numerics;
using Ostrel.Animation;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.Decoration.Rooms;

namespace Velmora.Decoration.Home;

/// <summary>Moves the room aside while a panel would cover what is being furnished there.</summary>
public sealed class RoomShift : StageletBehaviour, IUiElement, IAfterUpdates
{
    private const float SlideTime = .25f;

    /// <summary>What stands over the panel's edge, and the currency bar.</summary>
    private const float Ribbon = 64;
    private const float TopBar = 100;
    private const float Margin = 16;

    /// <summary>From one end of the walls to the other in a picture that isn't enlarged, but for the cornices.</summary>
    private const float RoomWidth = 900;

    private string? spot;
    private Vector2 canvas;

    public RoomView? Room { get; set; }

    /// <summary>Where it will stand when it is open.</summary>
    public Scenode? Panel { get; set; }

    /// <summary>Brings what stands at a spot into view.</summary>
    public void Reveal(string name)
    {
        spot = name;
        Slide(SlideTime);
    }

    /// <summary>Returns to the usual place.</summary>
    /// <param name="delay">Lets the player look at it first.</param>
    public void Return(float delay)
    {
        spot = null;
        Slide(SlideTime).After(delay);
    }

    public void AfterUpdates()
    {
        if (Rect.Size == canvas)
        {
            return;
        }

        // Everything else is at its new place by now.
        canvas = Rect.Size;
        Slide(0).Finish();
    }

    private Tween Slide(float seconds) => Room!.Rect.SlideTo(spot == null ? Vector2.Zero : GetShift(spot), seconds, Eases.InOut);

    private Vector2 GetShift(string name)
    {
        var room = Room!;
        if (room.Room?.GetPlace(name).Piece is not { Extent: var extent })
        {
            return Vector2.Zero;
        }

        var piece = extent.Project(point => ToFlat(room.Rect.ToLocal(room.ToWorld(point))));
        var panel = Panel!.Rect;
        var corner = ToFlat(Rect.ToLocal(panel.ToWorld(new Vector3(panel.Rect.Corner, 0))));
        var half = Rect.Size / 2;
        if (!UiCanvas.IsWide(Rect.Size))
        {
            return new Vector2(0, Fit(piece.Corner.Y, piece.Size.Y, corner.Y + panel.Size.Y + Ribbon, half.Y - TopBar));
        }

        // All of the room beside the panel, or else its right end, if the piece stays in view.
        float left = -half.X + Margin, right = corner.X - Margin;
        float best = MathF.Min((left + right) / 2, right - RoomWidth * RoomFrames.Fit(Rect.Size).Scale / 2);
        return new Vector2(Fit(piece.Corner.X, piece.Size.X, left, right, best), 0);
    }

    private static Vector2 ToFlat(Vector3 point) => new(point.X, point.Y);

    /// <summary>The way into a gap that comes nearest to the best one; into its middle for what is larger.</summary>
    private static float Fit(float start, float size, float low, float high, float best = 0) =>
        size > high - low ? (low + high - size) / 2 - start
        : Math.Clamp(best, low - start, high - size - start);
}
