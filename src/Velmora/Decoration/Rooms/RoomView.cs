using System.Numerics;
using Ostrel.Animation;
using Ostrel.Dioramas;
using Ostrel.Hosting;
using Ostrel.Input;
using Ostrel.Models;
using Ostrel.Templates;
using Velmora.Decoration.Shadows;

namespace Velmora.Decoration.Rooms;

/// <summary>Shows a furnished room. What stands at its spots can be exchanged before the player's eyes, picked and outlined.</summary>
public sealed class RoomView : DioramaView, IPressHandler
{
    /// <summary>The spots where something new will stand soon, and whether it falls in.</summary>
    private readonly Dictionary<string, bool> arriving = [];

    /// <summary>The spots where nothing stood that could leave its shade to what comes.</summary>
    private readonly HashSet<string> bare = [];
    private FurnishedRoom? room;
    private string? outlined;
    private Piece? inLine;

    [RuntimeOnly]
    public FurnishedRoom? Room
    {
        get => room;
        set
        {
            room = value;
            Diorama = value?.Diorama;
            arriving.Clear();
            bare.Clear();
            Node.Get<CustomDecalRenderer>().StopRender();
        }
    }

    /// <summary>Called with the name of a spot when it is pressed.</summary>
    public Listeners<string> Picked { get; } = new();

    /// <summary>Called with the name of a spot in the frame in which what was exchanged there is seen for the first time.</summary>
    public Listeners<string> Arrived { get; } = new();

    private FurnishedRoom Furnished => room ?? throw new InvalidOperationException($"{this} has no room.");

    /// <summary>Places another model at a spot, or none. A new piece falls in from a little above; what can't do that fades over.</summary>
    public void Exchange(string spot, Model? model, bool bounces = true)
    {
        if (Furnished.GetPlace(spot).Shown == null)
        {
            bare.Add(spot);
        }

        Furnished.Put(spot, model);
        arriving[spot] = bounces;
    }

    /// <summary>Has the piece at a spot give way a little, as if it had been tapped.</summary>
    public void Nudge(string spot) => TryPlay(spot, PieceMotion.Tap);

    /// <summary>Has the piece at a spot jump for joy.</summary>
    public void Cheer(string spot) => TryPlay(spot, PieceMotion.Confirm);

    /// <summary>Draws a pulsing line around the piece at a spot, or around none.</summary>
    public void Outline(string? spot)
    {
        outlined = spot;
        inLine = spot == null ? null : Furnished.GetPlace(spot).Shown;
        Outline(inLine);
    }

    /// <summary>The spot that is seen at a point of the UI's world, or null.</summary>
    public string? TryPick(Vector3 world) => TryPickPlace(world)?.Name;

    public void OnPress(PointerInfo pointer)
    {
        if (TryPick(pointer.World) is { } spot)
        {
            Nudge(spot);
            Picked.Call(spot);
        }
    }

    public void OnRelease(PointerInfo pointer)
    {
    }

    public override void AfterUpdates()
    {
        base.AfterUpdates();
        if (arriving.Count > 0)
        {
            Receive();
        }

        if (outlined != null && inLine != Furnished.GetPlace(outlined).Shown)
        {
            Outline(outlined);
        }
    }

    protected override void OnCreate()
    {
        Node.GetOrAdd<FastAO>();
        Node.GetOrAdd<CustomDecalRenderer>();
    }

    protected override PictureFrame Fit(Vector2 canvas) => RoomFrames.Fit(canvas);

    private void Receive()
    {
        foreach (string spot in arriving.Keys.ToArray())
        {
            var place = Furnished.GetPlace(spot);
            if (place.Shown == place.Piece && arriving.Remove(spot, out bool bounces))
            {
                if (bounces)
                {
                    TryPlay(spot, PieceMotion.Select);
                }

                // Elsewhere the shade of what stood there still lies, even if it had only just come.
                if (bare.Remove(spot) && place.Shown is { } piece && DecalUtils.IsLow(piece) && !DecalUtils.IsFloor(piece))
                {
                    Node.Get<CustomDecalRenderer>().SetShadow(piece);
                }

                Arrived.Call(spot);
            }
        }
    }

    private void TryPlay(string spot, string motion)
    {
        if (Furnished.GetPlace(spot).Shown is not { } piece || PieceMotion.TryCreate(piece.Extent, motion) is not { } move)
        {
            return;
        }

        Lift(piece, move.Room);
        Step(0);
        Tweens.Start(this, "piece", move.Seconds, Step, Eases.Linear).Then(() => Move(null));

        void Step(float share) => Move(move.At(share * move.Seconds));
    }
}
