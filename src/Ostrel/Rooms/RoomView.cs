using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Input;
using Ostrel.Models;
using Ostrel.Templates;
using Ostrel.UI;

namespace Ostrel.Rooms;

/// <summary>
/// Shows a furnished room on the canvas, in its whole rectangle. What stands at the spots of its plan can be exchanged, picked
/// and outlined, and the eye can fly. The room is drawn into a picture, anew only when something has changed.
/// </summary>
public sealed class RoomView : Graphic, IPressHandler
{
    private const float FadeTime = .3f;

    private readonly RoomPicture _picture = new();
    private RoomPlan? _plan;
    private Surfaces? _surfaces;
    private RoomContents? _contents;
    private RoomEye _eye = RoomEye.Usual;
    private RoomFrame? _frame;
    private string? _outlined;

    public RoomPlan? Plan
    {
        get => _plan;
        set
        {
            _plan = value;
            _contents = null;
        }
    }

    /// <summary>The materials of everything in it.</summary>
    public Surfaces? Surfaces
    {
        get => _surfaces;
        set
        {
            _surfaces = value;
            _contents = null;
        }
    }

    public RoomEye Eye
    {
        get => _eye;
        set => Set(ref _eye, value);
    }

    /// <summary>Where the picture lies; without it, where <see cref="RoomFrame.Fit"/> says.</summary>
    [RuntimeOnly]
    public RoomFrame? Frame
    {
        get => _frame;
        set => Set(ref _frame, value);
    }

    /// <summary>Called with the name of a spot when it is pressed.</summary>
    public Listeners<string> Picked { get; } = new();

    private RoomContents Contents => _contents ??= new RoomContents(
        _plan ?? throw new InvalidOperationException($"{this} has no plan."),
        _surfaces ?? throw new InvalidOperationException($"{this} has no surfaces."));

    private RoomShot Shot => new(_eye, _frame ?? RoomFrame.Fit(Rect.Size), Rect.Size);

    /// <summary>Places a model at a spot, or none; another one that stands there goes.</summary>
    public void Put(string spot, Model? model)
    {
        Contents.Put(spot, model);
        _picture.NoteChange();
        if (spot == _outlined)
        {
            Outline(spot);
        }
    }

    /// <summary>The same before the player's eyes: the new one falls in from a little above, or what changes fades over.</summary>
    public void Exchange(string spot, Model? model, bool bounces = true)
    {
        Put(spot, model);
        if (bounces && TryBounce(spot, from: 0))
        {
            return;
        }

        _picture.KeepOld();
        Tweens.Start(this, "fade", FadeTime, share =>
        {
            _picture.OldOpacity = 1 - share;
            Refresh();
        });
    }

    /// <summary>Has the piece at a spot give way a little, as if it had been tapped.</summary>
    public void Nudge(string spot) => TryBounce(spot, Bounce.Landing);

    /// <summary>Whether what stands at a spot can be picked; if not, what is behind it can.</summary>
    public void SetTarget(string spot, bool isTarget) => Contents.SetTarget(spot, isTarget);

    /// <summary>Draws a pulsing line around the piece at a spot, or around none.</summary>
    public void Outline(string? spot)
    {
        const float margin = .05f, seconds = 1.4f;
        _outlined = spot;
        var piece = spot == null ? null : Contents.TryGet(spot);
        var extent = piece == null ? default : Contents.GetShape(piece).Extent;
        _picture.Outline(piece, new Extent(extent.Low - new Vector3(margin), extent.High + new Vector3(margin)));
        Tweens.Start(this, "outline", seconds, share =>
        {
            _picture.OutlineOpacity = .7f + .3f * MathF.Cos(share * MathF.Tau);
            Refresh();
        }, Eases.Linear).Repeat(piece == null ? 1 : int.MaxValue);
    }

    /// <summary>The spot that is seen at a point of the UI's world, or null.</summary>
    public string? TryPick(Vector3 world)
    {
        var point = Rect.ToLocal(world);
        var area = Rect.Rect;
        return Contents.TryPick(Shot.GetRay(new Vector2(point.X, point.Y) - area.Corner - area.Size / 2));
    }

    /// <summary>Where a place of the room is seen, in the UI's world.</summary>
    public Vector3 ToWorld(Vector3 place)
    {
        var area = Rect.Rect;
        return Rect.ToWorld(new Vector3(area.Corner + area.Size / 2 + Shot.GetPoint(place), 0));
    }

    /// <summary>Flies from where the eye is now through some stops.</summary>
    public Tween Fly(ReadOnlySpan<RoomEye> stops, float seconds, Ease? ease = null)
    {
        var flight = new RoomFlight([_eye, .. stops]);
        return Tweens.Start(this, "eye", seconds, share => Eye = flight.At(share), ease ?? Eases.SineInOut);
    }

    public void OnPress(PointerInfo pointer)
    {
        if (TryPick(pointer.World) is { } spot)
        {
            Picked.Call(spot);
        }
    }

    public void OnRelease(PointerInfo pointer)
    {
    }

    public override void Prepare(IGraphics graphics)
    {
        var size = Rect.Size;
        if (_plan != null && _surfaces != null && size.X >= 1 && size.Y >= 1 && _picture.Draw(graphics, Contents, Shot))
        {
            Refresh();
        }
    }

    protected override void Build(QuadList quads, float opacity) => _picture.AddTo(quads, Rect.Rect, Ink.Mix(Colour, opacity));

    protected override void OnDestroy() => _picture.Clear();

    private bool TryBounce(string spot, float from)
    {
        if (Contents.TryGet(spot) is not { } piece || Contents.GetShape(piece).Extent is var extent && !Bounce.Suits(extent))
        {
            return false;
        }

        _picture.Lift(piece, Bounce.GetRoom(extent));
        Move(from);
        Tweens.Start(this, "bounce", Bounce.Seconds * (1 - from), share => Move(from + (1 - from) * share), Eases.Linear).Then(_picture.Drop);
        return true;

        void Move(float share) => _picture.Move(Bounce.GetMove(extent, share));
    }
}
