/*
 * Checks how work from other threads comes into a running game: through Post, through an await and
 * through a routine that waits for a task. The tests finish a task or post on a second thread,
 * which is joined, and then run frames by hand. Whatever runs leaves a line in _said, so that its
 * order and its frame can be compared; failures are read from the host's errors.
 */
using Ostrel.Hosting;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Timing;
using Ostrel.Windowless;

namespace Ostrel.Tests.Hosting;

public sealed class PostedWorkTests : IDisposable
{
    private readonly WindowlessGame _game = new();
    private readonly List<string> _said = [];

    public void Dispose() => _game.Dispose();

    [Fact]
    public void AnAwaitGoesOnInTheGameAtTheStartOfTheNextFrame()
    {
        var answer = new TaskCompletionSource<string>();
        var listener = new Scenode("Listener").Add<Listener>();
        var asking = Ask();
        OnOtherThread(() => answer.SetResult("yes"));
        // The answer is already given here, so an empty list shows that the rest of Ask did not
        // run on the thread that gave it.
        Assert.Empty(_said);

        _game.Frame();
        // The time is that of the new frame and the listener has had no update yet, so the await
        // went on before the behaviours' turn.
        Assert.Equal([$"yes, {_game.Host.Clock.UtcNow:O}, 0 updates"], _said);
        Assert.True(asking.IsCompletedSuccessfully);

        async Task Ask() => _said.Add($"{await answer.Task}, {Clock.UtcNow:O}, {listener.Updates} updates");
    }

    [Fact]
    public void PostedWorkKeepsItsOrderAndFailsAlone()
    {
        OnOtherThread(() =>
        {
            _game.Game.Post(() => _said.Add("first"));
            _game.Game.Post(() => throw new InvalidDataException("odd"));
            _game.Game.Post(FailLater);
            // What is posted by posted work waits for the following frame, so work that posts
            // itself anew can't keep a frame from ending.
            _game.Game.Post(() => _game.Game.Post(() => _said.Add("next frame")));
            _game.Game.Post(() => _said.Add("last"));
        });
        _game.Frame();
        Assert.Equal(["first", "last"], _said);
        _game.Frame();
        Assert.Equal("next frame", _said[^1]);
        // FailLater yields before it throws, so its failure arrives later than that of the work
        // beside it and needs a frame more to be reported.
        _game.Frame();
        Assert.Collection(
            _game.Host.Errors,
            static line => Assert.Contains($"odd{Environment.NewLine}   at {typeof(PostedWorkTests)}", line),
            static line => Assert.Contains(nameof(FailLater), line));

        static async void FailLater()
        {
            await Task.Yield();
            throw new InvalidDataException("late");
        }
    }

    [Fact]
    public void EachGameHearsOnlyItsOwnWorkAndNothingAfterItsEnd()
    {
        var (game, answer) = (_game.Game, new TaskCompletionSource());
        var asking = Ask();
        OnOtherThread(() =>
        {
            using var other = new WindowlessGame();
            // Run on the other thread, this must see that thread's own game as the current one.
            other.Game.Post(() => _said.Add(RunningGame.Current == other.Game ? "other" : "wrong"));
            other.Frame();
        });
        Assert.Equal(["other"], _said);

        game.Post(() => _said.Add("too late"));
        // One piece of work is posted before the end and one after it, and the await in Ask is
        // answered after it; none may reach the game that follows.
        _game.Restart();
        OnOtherThread(() =>
        {
            game.Post(() => _said.Add("too late"));
            answer.SetResult();
        });
        _game.Run(.1);
        Assert.Equal(["other"], _said);
        Assert.False(asking.IsCompleted);

        _game.Game.Dispose();
        // A disposed game must not leave its synchronization context on the thread, where later
        // awaits would post to it.
        Assert.False(SynchronizationContext.Current?.GetType().Assembly == typeof(RunningGame).Assembly);

        async Task Ask()
        {
            await answer.Task;
            _said.Add("too late");
        }
    }

    [Theory]
    [InlineData(null)]
    [InlineData("broken")]
    public void ARoutineWaitsForATaskAndCanLookAtIt(string? mistake)
    {
        var task = new TaskCompletionSource();
        new Scenode("Owner").Add<Listener>().StartRoutine(Load());
        _game.Run(.1);
        Assert.Empty(_said);

        OnOtherThread(() =>
        {
            if (mistake == null)
            {
                task.SetResult();
            }
            else
            {
                task.SetException(new InvalidDataException(mistake));
            }
        });
        _game.Frame();
        Assert.Equal([$"{task.Task.Status}"], _said);
        // Without a mistake there is no error, and null becomes false; with one, there must be a
        // single error that contains it.
        Assert.Equal(mistake != null, _game.Host.Errors.SingleOrDefault()?.Contains(mistake ?? "") ?? false);

        IEnumerator<Wait> Load()
        {
            yield return Wait.For(task.Task);
            _said.Add($"{task.Task.Status}");
        }
    }

    /// <summary>
    /// Join makes the work complete before the test goes on, so the tests need no waiting and _said
    /// is not used by two threads at once.
    /// </summary>
    private static void OnOtherThread(Action work)
    {
        var thread = new Thread(() => work());
        thread.Start();
        thread.Join();
    }

    private sealed class Listener : StageletBehaviour, IEveryFrame
    {
        public int Updates { get; private set; }

        public void EveryFrame() => Updates++;
    }
}
