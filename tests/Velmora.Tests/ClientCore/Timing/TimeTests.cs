/*
 * Checks the helpers that wait for time to pass: the clock's announcement each second, delayed
 * tasks, waiting for a lasting condition and limited access. Most tests run frames with game.Run,
 * while the one for DelayedAccess only moves the host's clock.
 */
using Ostrel.Scenes;
using Ostrel.Timing;
using Ostrel.Windowless;
using Velmora.ClientCore.GameEvents;
using Velmora.ClientCore.Timing;

namespace Velmora.Tests.ClientCore.Timing;

/// <summary>What happens after a while of game time.</summary>
public sealed class TimeTests : IDisposable
{
    private readonly WindowlessGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void EachSecondOfGameTimeIsAnnounced()
    {
        var times = new List<double>();
        var node = new Scenode("Services");
        node.Add<EventManager>();
        node.Add<SystemClock>();
        EventManager.Subscribe(EventManagerType.PassOneSecond, time => times.Add((double)time!));

        // Slightly more than ten seconds, so that the tenth announcement falls within the run. Ten
        // announcements have nine seconds between the first and the last.
        game.Run(10.01);
        Assert.Equal(10, times.Count);
        Assert.Equal(9, times[^1] - times[0], .02);

        // With the scale at 0 game time stands still, so three more seconds of running announce
        // nothing.
        Clock.Scale = 0;
        game.Run(3);
        Assert.Equal(10, times.Count);
    }

    [Fact]
    public void ADelayedTaskGoesWithItsObject()
    {
        var done = new List<string>();
        foreach (string name in (string[])["stays", "hidden", "destroyed"])
        {
            TimeSheduler.Schedule(new Scenode(name).Add<Owner>(), .5f, () => done.Add(name));
        }

        game.Run(.4);
        Assert.Empty(done);
        // Hidden and destroyed after .4 seconds, before the tasks are due at .5. Their tasks must
        // then not run at .6.
        SceneLoader.Active.Roots.Single(node => node.Name == "hidden").SetActive(false);
        SceneLoader.Active.Roots.Single(node => node.Name == "destroyed").Destroy();
        game.Run(.2);
        Assert.Equal(["stays"], done);
    }

    [Fact]
    public void AConditionHasToHoldWithoutABreak()
    {
        bool holds = true;
        var wait = new WaitWithDelay(() => holds, .1f);
        // The time counts from the first look that finds the condition true, here at .08, so at .1
        // only .02 have passed.
        Assert.Equal((true, true), (WaitsAfter(.08), WaitsAfter(.02)));
        holds = false;
        Assert.True(WaitsAfter(.1));
        holds = true;
        // The break started the count afresh: the first look begins it, .08 is too short, and .12
        // is enough.
        Assert.Equal((true, true, false), (WaitsAfter(.1), WaitsAfter(.08), WaitsAfter(.04)));

        bool WaitsAfter(double seconds)
        {
            game.Run(seconds);
            return wait.KeepsWaiting();
        }
    }

    [Fact]
    public void AccessIsGrantedOnceInAWhile()
    {
        var access = new DelayedAccess(2);
        Assert.Equal((true, false), (access.GetAccess(), access.GetAccess()));
        game.Host.Clock.Advance(TimeSpan.FromSeconds(2));
        Assert.Equal((true, false), (access.GetAccess(), access.GetAccess()));
        // Break ends the pause at once, without the clock moving on.
        access.Break();
        Assert.True(access.GetAccess());
        Assert.False(new DelayedAccess(2, fromThisMoment: true).GetAccess());
    }

    private sealed class Owner : StageletBehaviour;
}
