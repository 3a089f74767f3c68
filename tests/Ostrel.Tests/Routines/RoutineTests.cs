/*
 * Checks how routines, iterators that yield waits, run on a component in a windowless game whose
 * frames and seconds the tests advance by hand. The iterators mostly come from Say, which writes a
 * line to _said before each wait and another when it ends. AssertSaid then compares these lines
 * with the expected ones and empties the list, so each check covers only what was said since the
 * last. The remaining tests stop, break or start routines at awkward moments.
 */
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Timing;
using Ostrel.Windowless;

namespace Ostrel.Tests.Routines;

public sealed class RoutineTests : IDisposable
{
    private readonly WindowlessGame _game = new();
    private readonly List<string> _said = [];
    private readonly Host _owner;

    /// <summary>
    /// The field initialisers run before this body, so the game already exists when the owner is
    /// made.
    /// </summary>
    public RoutineTests() => _owner = new Scenode("Owner").Add<Host>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void ARoutineRunsAtOnceUpToItsFirstWait()
    {
        // The first step must be said inside this call, before any frame. The .1 s wait begins
        // with the frame that says a2; the two runs below add up to .1 s and a sixtieth more, so
        // it has run out by then.
        _owner.StartRoutine(Say("a", Wait.Frame, Wait.Seconds(.1f), Wait.EndOfFrame));
        AssertSaid("a1");
        _game.Frame();
        AssertSaid("a2");
        _game.Run(.05);
        AssertSaid();
        _game.Run(.05 + 1 / 60d);
        AssertSaid("a3", "a4", "a end");
    }

    /// <summary>None of them is a whole number of frames.</summary>
    [Fact]
    public void ManyShortWaitsTakeAsLongAsOneLongWait()
    {
        // After .97 s, 48 waits of .02 s have passed (.96 s), so the 49th line is out. Waits that
        // rounded up to whole frames would lag behind that.
        _owner.StartRoutine(Say("many", [.. Enumerable.Repeat(Wait.Seconds(.02f), 50)]));
        _game.Run(.97);
        Assert.Equal(49, _said.Count);
        _game.Run(.05);
        Assert.Equal("many end", _said[^1]);
    }

    [Fact]
    public void RealSecondsPassWhileGameTimeStandsStill()
    {
        // With the scale at 0 the first routine stays in its wait, while the second gets through
        // .1 s within the .2 s run.
        Clock.Scale = 0;
        _owner.StartRoutine(Say("game", Wait.Seconds(.1f)));
        _owner.StartRoutine(Say("real", Wait.RealSeconds(.1f)));
        _game.Run(.2);
        AssertSaid("game1", "real1", "real2", "real end");
    }

    [Fact]
    public void NestedStepsRunInsideAndAreDisposedInnermostFirst()
    {
        var outer = _owner.StartRoutine(Say("outer", Wait.For(Say("inner", Wait.Until(() => false)))));
        AssertSaid("outer1", "inner1");
        outer.Stop();
        AssertSaid("inner end", "outer end");
        // A second stop must change nothing: neither finally block may speak again.
        outer.Stop();
        Assert.False(outer.IsRunning);
        AssertSaid();
    }

    [Fact]
    public void OneRoutineWaitsForAnother()
    {
        var first = _owner.StartRoutine(Say("first", Wait.Seconds(.1f)));
        // A running routine serves as a wait itself, so "second2" may come only after "first end".
        _owner.StartRoutine(Say("second", first));
        _game.Run(.2);
        AssertSaid("first1", "second1", "first2", "first end", "second2", "second end");
    }

    [Theory]
    [InlineData("destroy")]
    [InlineData("deactivate")]
    [InlineData("deactivate parent")]
    [InlineData("stop all")]
    public void ARoutineEndsWithItsOwnerAndReleasesWhatItHolds(string end)
    {
        var parent = new Scenode("Parent");
        _owner.Node.SetParent(parent);
        _owner.StartRoutine(Say("a", Wait.Seconds(1)));
        // Four ways to end the owner, directly or through its parent. The frame after the act is
        // needed because Destroy only takes effect in a frame. The 1 s wait would have run out in
        // the later run of 2 s, so silence there shows that the routine is really gone.
        Action act = end switch
        {
            "destroy" => _owner.Destroy,
            "deactivate" => () => _owner.Node.SetActive(false),
            "stop all" => _owner.StopAllRoutines,
            _ => () => parent.SetActive(false),
        };
        act();
        _game.Frame();
        AssertSaid("a1", "a end");
        _game.Run(2);
        AssertSaid();
    }

    [Fact]
    public void StoppedFromInsideItFinishesItsStep()
    {
        IEnumerator<Wait> Steps()
        {
            try
            {
                yield return Wait.Frame;
                // This stops the routine while its own step is running. The step goes on to its
                // next yield, then the finally block runs and the code after the yield is not
                // reached.
                _owner.Node.SetActive(false);
                _said.Add("still here");
                yield return Wait.Frame;
                _said.Add("never");
            }
            finally
            {
                _said.Add("released");
            }
        }

        _owner.StartRoutine(Steps());
        _game.Run(.1);
        AssertSaid("still here", "released");

        // The same in the first step, inside the call that starts it.
        IEnumerator<Wait> First()
        {
            _owner.Node.SetActive(false);
            yield return Wait.Frame;
            _said.Add("never");
        }

        // The routine above has switched the node off, and the next start needs an active owner.
        _owner.Node.SetActive(true);
        Assert.False(_owner.StartRoutine(First()).IsRunning);
        _game.Run(.1);
        AssertSaid();
    }

    [Fact]
    public void NothingRunsOnAfterItsOwner()
    {
        var last = _owner.Node.Add<LastWords>();
        // The iterator is only made here. None of its code, not even its finally block, runs
        // before its first step, so a refused start leaves nothing said.
        last.Steps = Say("late", Wait.Frame);
        last.Destroy();
        _game.Run(.1);
        AssertSaid();
        Assert.Contains("can't start a routine", Assert.Single(_game.Host.Errors));
    }

    [Fact]
    public void AMistakeEndsOnlyThatRoutine()
    {
        IEnumerator<Wait> Bad()
        {
            yield return Wait.Frame;
            throw new InvalidOperationException("bad step");
        }

        // All three start before the first frame. In that frame the first throws in its step and
        // the second in its condition, which still runs its finally block; the third goes on to
        // its end.
        _owner.StartRoutine(Bad());
        _owner.StartRoutine(Say("waits", Wait.Until(static () => throw new InvalidOperationException("bad condition"))));
        _owner.StartRoutine(Say("good", Wait.Frame, Wait.Frame));
        _game.Run(.1);
        AssertSaid("waits1", "good1", "waits end", "good2", "good3", "good end");
        Assert.Equal(2, _game.Host.Errors.Count(static line => line.Contains("Owner (Host)") && line.Contains("bad ")));
    }

    /// <summary>
    /// Gives one numbered line more than there are waits, then the end line: two waits give name1,
    /// name2, name3 and "name end". The end line stands in a finally block, so it also comes when
    /// the routine is stopped early.
    /// </summary>
    private IEnumerator<Wait> Say(string name, params Wait[] waits)
    {
        int step = 0;
        try
        {
            foreach (var wait in waits)
            {
                _said.Add($"{name}{++step}");
                yield return wait;
            }

            _said.Add($"{name}{++step}");
        }
        finally
        {
            _said.Add($"{name} end");
        }
    }

    /// <summary>
    /// Without the clearing, each later check would have to repeat all earlier lines. A call
    /// without arguments demands that nothing was said.
    /// </summary>
    private void AssertSaid(params string[] lines)
    {
        Assert.Equal(lines, _said);
        _said.Clear();
    }

    public sealed class Host : StageletBehaviour;

    public sealed class LastWords : StageletBehaviour
    {
        public IEnumerator<Wait>? Steps { get; set; }

        /// <summary>
        /// Starts a routine at the moment its owner is going away, which must be refused and
        /// reported.
        /// </summary>
        protected override void OnDestroy() => StartRoutine(Steps!);
    }
}
