using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Effects;
using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.Board.Contents;
using Velmora.Board.Effects;
using Velmora.Board.View;
using Velmora.Level.Display;
using Velmora.Level.Rules;

namespace Velmora.Level.Goals;

/// <summary>A picture of a collected piece that flies to its counter, which changes when it arrives. Those of a group leave one after another.</summary>
public sealed class CollectionEffect : StageletBehaviour
{
    private const float FlightTime = .5f;
    private const float LandingTime = .1f;

    /// <summary>What has become a special piece leaves from behind it when that has been seen, so small, and hidden by it for the first part of the way.</summary>
    private const float TimeToSeeSpecial = .07f;
    private const float SizeBehindSpecial = .5f;
    private const float SizeFromSpecial = .85f;
    private const float TimeBehindSpecial = .28f;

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
        var flight = new Scenode("Collected", EffectManager.main.Node).Add<CollectionEffect>();
        flight.Transform.Position = piece.CollectedPlace;
        flight.StartRoutine(flight.Run(piece, picture, counter, onReach));
    }

    private IEnumerator<Wait> Run(ISlotContent piece, Sprite picture, TargetCounter counter, Action onReach)
    {
        yield return Wait.For(piece.combinating ? LeaveSpecial(piece, picture, counter) : LeaveCell(piece, picture, counter));
        if (counter.IsAlive() && counter.nodeTarget.Alive() is { } place && LevelShow.current.ToBoard(place) is { } target)
        {
            var trail = counter.TakeTrail() ? EffectManager.Show("goal-trail", new Cue(Node) { Scale = Transform.LocalScale.X }) : default;
            var middle = (Transform.Position + target) / 2 + Bend;
            yield return Wait.For(Transform.FlyAfter(middle, () => place.IsAlive() ? LevelShow.current.ToBoard(place) : null, FlightTime, Eases.In));
            EffectManager.Stop(trail);
            yield return Wait.Seconds(LandingTime);
        }

        onReach();
        Node.Destroy();
    }

    private IEnumerator<Wait> LeaveCell(ISlotContent piece, Sprite picture, TargetCounter counter)
    {
        var motion = piece.animator?.FindMotion("Collect") ?? EffectManager.main.FindMotion("collect")!;
        if (piece.blowDelay > 0)
        {
            yield return Wait.Seconds(piece.blowDelay);
        }

        var carried = Carry(picture);
        carried.Mover.Play(motion);
        yield return Wait.Seconds(motion.Time - FlightTime - LandingTime);
        yield return Wait.For(counter.TakeTurn());
        Transform.ScaleTo(carried.SizeInACell, FlightTime, Eases.In);
    }

    /// <summary>The special piece may fall meanwhile.</summary>
    private IEnumerator<Wait> LeaveSpecial(ISlotContent piece, Sprite picture, TargetCounter counter)
    {
        yield return Wait.Until(() => !piece.IsAlive());
        yield return Wait.Seconds(TimeToSeeSpecial);
        yield return Wait.For(counter.TakeTurn());
        if (piece.successor is { } special)
        {
            special.StandOut(TimeBehindSpecial);
            Transform.Position = special.middle;
        }

        var carried = Carry(picture);
        Transform.LocalScale = new Vector3(SizeBehindSpecial);
        Transform.ScaleTo(SizeFromSpecial, FlightTime, Eases.In);
        carried.Node.Layer = BoardLayers.Field;
        Tweens.Start(carried, "layer", TimeBehindSpecial, static _ => { }).Then(() => carried.Node.Layer = BoardLayers.FlyingEffects);
    }

    private Carried Carry(Sprite picture)
    {
        var carried = Carried.Create(picture, Transform.Position);
        carried.Node.SetParent(Node);
        return carried;
    }
}
