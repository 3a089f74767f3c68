/*
 * Plays movements in a game without a window, whose time passes only while Run is called, so
 * positions can be checked at chosen moments. Move notes a name in _arrived when its movement ends
 * by arriving, which tells arrival from other ends.
 */
using System.Numerics;
using Ostrel.Animation;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Timing;
using Ostrel.Windowless;

namespace Ostrel.Tests.Animation;

public sealed class TweenTests : IDisposable
{
    private readonly WindowlessGame _game = new();
    private readonly Scenode _piece = new("Piece");
    private readonly List<string> _arrived = [];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ANewMovementTakesTheThingFromWhereItIs()
    {
        // Halfway from 0 to 10 the thing is at 5. The new movement starts there, so half a second
        // later it is at 2.5, not at 5 again. The scale, begun at the same moment, goes on
        // undisturbed from 1 to 1.5.
        Move(10, "old");
        _game.Run(.5);
        Assert.Equal(5, _piece.Transform.LocalPosition.X, .2f);
        _piece.Transform.ScaleTo(2, 1, Eases.Linear);
        Move(0, "new");
        _game.Run(.5);
        Assert.Equal(2.5f, _piece.Transform.LocalPosition.X, .2f);
        Assert.Equal(1.5f, _piece.Transform.LocalScale.X, .1f);
        _piece.FinishMoves();
        Assert.Equal((0, 2), (_piece.Transform.LocalPosition.X, _piece.Transform.LocalScale.X));
        _game.Run(1);
        // The replaced movement never counts as arrived, even after its time is up.
        Assert.Equal(["new"], _arrived);
    }

    /// <summary>Whoever waits for a movement goes on, however that has ended.</summary>
    [Theory]
    [InlineData("arrives", true)]
    [InlineData("is stopped", false)]
    [InlineData("is gone", false)]
    [InlineData("fails", false)]
    [InlineData("lies in a pause", true)]
    public void NobodyWaitsForever(string fate, bool hasArrived)
    {
        // This movement throws when it is applied and has no Then, so its fate can't get into
        // _arrived.
        var move = fate == "fails" ? Tweens.Start(_piece, "place", 1, static _ => throw new InvalidOperationException()) : Move(10, fate);
        var other = new Scenode("Other");
        other.Transform.MoveTo(Vector3.One, 1);
        bool goesOn = false;
        other.Add<Waiter>().StartRoutine(WaitFor(move));
        _game.Run(.3);
        switch (fate)
        {
            case "is stopped":
                move.Stop();
                break;
            case "is gone":
                _piece.Destroy();
                break;
            case "lies in a pause":
                // Five seconds at scale 0 move nothing. The remaining .7 seconds then fit into the
                // last Run.
                Clock.Scale = 0;
                _game.Run(5);
                Assert.False(goesOn);
                Clock.Scale = 1;
                break;
        }

        _game.Run(1);
        Assert.True(goesOn);
        Assert.Equal(hasArrived, _arrived.Contains(fate));
        Assert.Equal(Vector3.One, other.Transform.LocalPosition);
        // One error, not one for each frame: a movement that throws isn't tried again.
        Assert.Equal(fate == "fails" ? 1 : 0, _game.Host.Errors.Count());

        IEnumerator<Wait> WaitFor(Tween tween)
        {
            yield return Wait.For(tween);
            goesOn = true;
        }
    }

    private Tween Move(float x, string name) =>
        _piece.Transform.MoveTo(new Vector3(x, 0, 0), 1, Eases.Linear).Then(() => _arrived.Add(name));

    private sealed class Waiter : StageletBehaviour;
}
