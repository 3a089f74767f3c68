using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.Level.Display;
using Velmora.Level.Rules;

namespace Velmora.Level.Goals;

/// <summary>A picture of a collected piece that flies to its counter, which changes when it arrives.</summary>
public sealed class CollectionFlight : StageletBehaviour
{
    private const float FlightTime = .5f;
    private const float LandingTime = .1f;

    /// <summary>Pieces of a group leave one after another, twice as slowly as they burst.</summary>
    private const float DelayAStep = 2;

    /// <summary>What has flown into a special piece springs out of it, so small and so many world units towards where it was, and leaves it to be seen.</summary>
    private const float SizeOutOfSpecial = .5f;
    private const float WayOutOfSpecial = .85f;

    /// <summary>The way bends to the side and down first, in cells.</summary>
    private static readonly Vector3 Bend = new(-1.15f, -.46f, 0);

    /// <param name="piece">The collected piece, still in its place. Its clip "Collect" ends when it lands; what is longer than the flight comes before.</param>
    /// <param name="counter">Where it flies to; without one, or where nobody looks on, it arrives at once.</param>
    /// <param name="onReach">Called when it arrives.</param>
    public static void Start(ISlotContent piece, TargetCounter? counter, Action onReach)
    {
        if (EffectManager.main == null || counter == null || piece.CollectedPicture is not { } picture)
        {
            onReach();
            return;
        }

        piece.isCollected = true;
        var flight = new Scenode("Collected", EffectManager.main.Node).Add<CollectionFlight>();
        flight.Transform.Position = piece.CollectedPlace;
        var motion = piece.animator?.FindMotion("Collect") ?? EffectManager.main.FindMotion("collect")!;
        flight.StartRoutine(flight.Fly(piece, picture, motion, counter, onReach));
    }

    private IEnumerator<Wait> Fly(ISlotContent piece, Sprite picture, Motion motion, TargetCounter counter, Action onReach)
    {
        float delay = piece.blowDelay * DelayAStep;
        var home = Transform.Position;
        bool isSpringing = piece.combinating;
        while (isSpringing && piece != null)
        {
            Transform.Position = piece.Transform.Position;
            yield return Wait.Frame;
        }

        if (delay > 0)
        {
            yield return Wait.Seconds(delay);
        }

        var carried = Carried.Create(picture, Transform.Position);
        carried.Node.SetParent(Node);
        carried.Mover.Play(motion);
        float time = motion.Time - FlightTime - LandingTime;
        if (isSpringing)
        {
            Transform.LocalScale = new Vector3(SizeOutOfSpecial);
            var way = home - Transform.Position;
            Transform.FlyTo(Transform.Position + way * (WayOutOfSpecial / MathF.Max(way.Length(), WayOutOfSpecial)), time, Eases.Out);
        }

        yield return Wait.Seconds(time);
        if (counter != null && counter.nodeTarget.Alive() is { } place && LevelShow.current.ToBoard(place) is { } target)
        {
            var trail = EffectManager.Show("goal-trail", new Cue(Node) { Scale = isSpringing ? SizeOutOfSpecial : 1 });
            var middle = (Transform.Position + target) / 2 + Bend;
            Transform.ScaleTo(carried.SizeInACell, FlightTime, Eases.In);
            yield return Wait.For(Transform.FlyAlong([middle, target], FlightTime, Eases.In));
            EffectManager.Stop(trail);
            yield return Wait.Seconds(LandingTime);
        }

        onReach();
        Node.Destroy();
    }
}
