/*
 * Follows objects from entering a scene to their destruction, mostly by reading the log that
 * Recorder keeps of its callbacks. The tests change nodes or components, advance the windowless
 * game by frames and compare the log; AssertCalls also empties it, so each check sees only the
 * calls since the last. Destroy waits for a frame while DestroyNow works within the call, and many
 * tests depend on that difference. Listener and FailingBehaviour stand in where a log of calls is
 * not enough.
 */
using Ostrel.Scenes;
using Ostrel.Timing;
using Ostrel.Windowless;

namespace Ostrel.Tests.Scenes;

/// <summary>The order of callbacks, destruction, and what happens when a callback fails.</summary>
public sealed class LifeTests : IDisposable
{
    private readonly WindowlessGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void CallbacksComeInTheirOrder()
    {
        var node = new Scenode("Piece");
        node.Add<Recorder>();
        AssertCalls("enter", "create", "enable");
        _game.Frame();
        AssertCalls("start", "frame", "after");
        // Switching off and on again repeats enable but not create or start, which come once in an
        // object's life.
        node.SetActive(false);
        AssertCalls("disable");
        _game.Frame();
        AssertCalls();
        node.SetActive(true);
        _game.Frame();
        AssertCalls("enable", "frame", "after");
        // Destroy only marks the node: nothing is called yet, and the next frame still brings
        // "frame" and "after" before "disable" and "destroy".
        node.Destroy();
        AssertCalls();
        _game.Frame();
        AssertCalls("frame", "after", "disable", "destroy");
        _game.Frame();
        AssertCalls();
    }

    [Fact]
    public void InactiveObjectsAreCreatedOnTheirFirstActivation()
    {
        var parent = new Scenode("Parent");
        parent.SetActive(false);
        // Under an inactive parent the component hears that it enters the scene and no more, even
        // after a frame. Create and enable come inside the call that activates the parent, without
        // waiting for a frame.
        new Scenode("Child", parent).Add<Recorder>();
        _game.Frame();
        AssertCalls("enter");
        parent.SetActive(true);
        AssertCalls("create", "enable");
    }

    [Fact]
    public void WhatNeverWasActiveIsNotDestroyedWithACallback()
    {
        var node = new Scenode("Piece");
        node.SetActive(false);
        node.Add<Recorder>();
        // A component that never got "create" must not get "destroy" either, so "enter" stays its
        // only call.
        node.Destroy();
        _game.Frame();
        AssertCalls("enter");
    }

    [Fact]
    public void DestroyedObjectsReadAsAbsentWhileTheirFieldsStay()
    {
        var node = new Scenode("Parent");
        var piece = new Scenode("Piece", node).Add<Recorder>();
        piece.Label = "left";
        node.Destroy();
        // Until the frame has passed, a node marked for destruction and its children still count
        // as alive.
        Assert.True(piece.IsAlive() && node.IsAlive());
        Assert.NotNull(piece.Alive());

        _game.Frame();

        Assert.False(piece.IsAlive() || node.IsAlive());
        Assert.Null(piece.Alive());
        // Code that holds the component only by an interface must get the same answer as code that
        // knows its class.
        Assert.True(((IEveryFrame)piece).Alive() is null && !((IEveryFrame)piece).IsAlive());
        // The C# object outlives its place in the scene, so its plain fields can still be read.
        Assert.Equal("left", piece.Label);
        Assert.DoesNotContain(SceneLoader.Active.Roots, root => root.Name == "Parent");
    }

    [Fact]
    public void AnEmptiedContainerShowsOnlyWhatIsNew()
    {
        var list = new Scenode("List");
        var old = new Scenode("Old", list);
        // Asked to work at once, this removes the old child before the next line. No frame passes
        // here, so a deferred removal would leave two children.
        list.DestroyChildren(atOnce: true);
        new Scenode("New", list);
        Assert.False(old.IsAlive());
        Assert.Equal("New", Assert.Single(list.Children).Name);
    }

    [Fact]
    public void AFailingCallbackEndsOnlyItself()
    {
        var node = new Scenode("Parent");
        var bad = node.Add<FailingBehaviour>();
        node.Add<Recorder>();
        // A single frame gives exactly two errors, one from OnCreate and one from EveryFrame. The
        // Recorder on the same node still gets all its calls, and the failing component stays
        // enabled.
        _game.Frame();
        AssertCalls("enter", "create", "enable", "start", "frame", "after");
        Assert.True(bad.IsEnabled);
        Assert.Equal(2, _game.Host.Errors.Count(line => line.Contains("Parent (FailingBehaviour)")));
    }

    [Fact]
    public void AnObjectMayDestroyItselfAndOthersAnywhere()
    {
        var first = new Scenode("First");
        var second = new Scenode("Second");
        first.Add<Recorder>();
        var child = new Scenode("Child", first) { Name = "Child" };
        // The child is inactive when the component is added, so "create" has not come yet and
        // OnCreated can still be set in time.
        child.SetActive(false);
        var victim = child.Add<Recorder>();
        victim.OnCreated = piece =>
        {
            // Destroys the node whose create callback is running, then an unrelated root. The
            // activation under way must cope with both without reporting an error.
            piece.Node.DestroyNow();
            second.DestroyNow();
        };
        child.SetActive(true);
        _game.Frame();
        Assert.True(first.IsAlive() && !child.IsAlive() && !second.IsAlive());
        Assert.Empty(_game.Host.Errors);
    }

    [Fact]
    public void WhatIsDestroyedNeverComesBack()
    {
        var node = new Scenode("Piece");
        var piece = node.Add<Recorder>();
        // Destroys the component but not its node, so the node can still be switched off and on
        // below to tempt a callback out of it.
        piece.Destroy();
        _game.Frame();
        Recorder.Calls.Clear();
        piece.IsSwitchedOn = false;
        piece.IsSwitchedOn = true;
        node.SetActive(false);
        node.SetActive(true);
        _game.Frame();
        AssertCalls();
    }

    [Fact]
    public void WhoTakesItsObjectAlongGoesOnce()
    {
        var node = new Scenode("Piece");
        // The component is already being destroyed when its disable callback destroys the whole
        // node, which would reach the component a second time. "destroy" must still be logged just
        // once.
        node.Add<Recorder>().OnDisabled = static piece => piece.Node.DestroyNow();
        _game.Frame();
        node.Components[0].Destroy();
        _game.Frame();
        Assert.Equal(["disable", "destroy"], Recorder.Calls[^2..]);
        Assert.Equal(1, Recorder.Calls.Count(static call => call == "destroy"));
        Assert.False(node.IsAlive());
    }

    [Fact]
    public void OnlyThoseWhoHaveBegunHearThatThePlayerLeaves()
    {
        var hidden = new Scenode("Hidden");
        hidden.SetActive(false);
        // The listener on the hidden node has never been created, so it is not told, and its
        // IsAway stays false.
        var (asleep, awake) = (hidden.Add<Listener>(), new Scenode("Seen").Add<Listener>());
        _game.Game.SetAway(true);
        Assert.Equal((false, true), (asleep.IsAway, awake.IsAway));
    }

    /// <summary>Whoever covers the game moves on by himself. The game hears of one absence, though the player has gone away from the cover, too.</summary>
    [Fact]
    public void NothingHappensInAGameThatIsCovered()
    {
        var listener = new Scenode("Seen").Add<Listener>();
        bool isPosted = false;
        double now = Clock.Now, unscaled = Clock.UnscaledNow;
        // Covering gives the listener its one notice. Going away and coming back under the cover
        // adds none.
        _game.Game.SetCovered(true);
        _game.Game.SetAway(true);
        _game.Game.SetAway(false);
        _game.Game.Post(() => isPosted = true);
        _game.Run(1);
        // Game time and posted actions stand still for the whole second, while unscaled time moves
        // on by it.
        Assert.Equal((1, false, now), (listener.Notices, isPosted, Clock.Now));
        Assert.Equal(1, Clock.UnscaledNow - unscaled, 1e-6);

        // Uncovering brings the second notice, with false. The frame after it runs the posted
        // action and moves game time again.
        _game.Game.SetCovered(false);
        _game.Frame();
        Assert.Equal((2, true, false), (listener.Notices, isPosted, listener.IsAway));
        Assert.True(Clock.Now > now);
    }

    /// <summary>
    /// Compares the whole log, order included, then empties it for the next check. Without
    /// arguments it demands that no callback came.
    /// </summary>
    private static void AssertCalls(params string[] calls)
    {
        Assert.Equal(calls, Recorder.Calls);
        Recorder.Calls.Clear();
    }

    /// <summary>
    /// Keeps the last notice and counts them all, since a repeated notice with the same value would
    /// show only in the count.
    /// </summary>
    public sealed class Listener : StageletBehaviour, IAwayNotice
    {
        public bool IsAway { get; private set; }

        public int Notices { get; private set; }

        public void OnAway(bool isAway)
        {
            IsAway = isAway;
            Notices++;
        }
    }

    /// <summary>
    /// Throws once while being created and again in each frame it gets.
    /// </summary>
    public sealed class FailingBehaviour : StageletBehaviour, IEveryFrame
    {
        public void EveryFrame() => throw new InvalidOperationException("frame");

        protected override void OnCreate() => throw new InvalidOperationException("create");
    }
}
