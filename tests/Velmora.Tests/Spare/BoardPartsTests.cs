/*
 * Tries single parts of the board: effects that move or shake a node, the pressing of cells, and
 * whether a special piece suits a level. The tests share a small board of three by three cells and
 * a bare node on which the effects act. A movement is sampled twice, once under way to see that it
 * really leaves its line or place, and once afterwards to see that it ends exactly where it
 * should.
 */
using System.Numerics;
using Autopilot;
using Ostrel.Scenes;
using Velmora.Board.Cells;
using Velmora.ClientCore.Geometry;
using Velmora.Level.Goals;
using Velmora.Level.Session;
using Velmora.Pieces.Specials;
using Velmora.Spare;
using Velmora.Tests.Board;

namespace Velmora.Tests.Spare;

public sealed class BoardPartsTests : IDisposable
{
    private readonly BoardGame board = new(static () => Designs.Draw("rgb g-b bgr"));
    private readonly Scenode thing = new("Thing");

    public void Dispose() => board.Dispose();

    /// <summary>It begins beside the straight way, arrives exactly, and says so once.</summary>
    [Fact]
    public void ARocketFindsItsTarget()
    {
        var target = new Vector3(4, 0, 0);
        int arrived = 0;
        var rocket = thing.Add<RocketEffect>();
        (rocket.targetPosition, rocket.offsetAngle, rocket.onReach) = (target, 90, () => arrived++);
        board.Game.Run(.2);
        // Start and target both have a height of 0, so any height in between comes from the detour
        // that offsetAngle causes.
        Assert.InRange(rocket.Transform.Position.Y, .05f, 1);
        board.Game.Run(1);
        Assert.Equal((target, 1), (rocket.Transform.Position, arrived));
    }

    /// <summary>What is collected dips first, whichever way it has to go.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(7)]
    public void WhatIsCollectedArrivesWhenItWasToldTo(float height)
    {
        var end = new Vector3(1, height, 0);
        // The returned time is how long the effect needs; .1 seconds have already passed when the
        // test runs for it, so the end is surely reached.
        float time = new Scenode("Movements").Add<MoveAnimator>().PlayCollectionEffect(thing, default, end);
        board.Game.Run(.1);
        Assert.InRange(thing.Transform.Position.Y, -1.5f, -.1f);
        board.Game.Run(time);
        Assert.Equal(end, thing.Transform.Position);
    }

    [Fact]
    public void WhatIsShakenComesToRestInItsPlace()
    {
        var place = thing.Transform.LocalPosition = new Vector3(1, 2, 3);
        var holder = thing.Add<AnimEnd>();
        // AnimEnd serves here only as a component that can run the routine.
        holder.StartRoutine(ShakeAnimator.ShakeObject(thing.Transform, 1, .12f, 5));
        board.Game.Run(.1);
        // The lower bound shows that it moves at all, the upper one is the .12 handed to
        // ShakeObject.
        Assert.InRange(Vector3.Distance(place, thing.Transform.LocalPosition), .0001f, .12f);
        board.Game.Run(.2);
        Assert.Equal(place, thing.Transform.LocalPosition);
    }

    [Fact]
    public void ACellIsLetGoWithWhatLiesThere()
    {
        Slot first = Slot.all[new int2(0, 0)], other = Slot.all[new int2(2, 2)];
        first.OnPress();
        other.OnPress();
        Assert.True(first.isPressed && other.isPressed);
        // The two presses end in different ways: the first cell is let go by being hit, the other
        // by OnUnpress.
        first.HitAndScore();
        board.Game.Run(1);
        other.OnUnpress();
        Assert.False(first.isPressed || other.isPressed);
        Assert.Empty(board.Game.Host.Errors);
    }

    [Fact]
    public void RocketsBelongIntoLevelsThatAreTapped()
    {
        var rocket = Slot.all[new int2(1, 1)].chip!;
        Assert.IsType<CrossGrayBomb>(rocket, exactMatch: false);
        Assert.True(rocket.IsCompatibleWith(SessionInfo.current.rule));
        Assert.True(rocket.IsCompatibleWithGoal(Assert.IsType<ColorCollectionGoal>(Assert.Single(SessionInfo.current.goals))));
    }
}
