/*
 * Checks game time, real time and fixed steps against frames whose lengths the tests choose. The
 * clock is static, so each test reads it before its frames and asserts the difference. xUnit makes
 * a new instance, and so a new game, for each case.
 */
using Ostrel.Scenes;
using Ostrel.Timing;
using Ostrel.Windowless;

namespace Ostrel.Tests.Timing;

public sealed class ClockTests : IDisposable
{
    private readonly WindowlessGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>After a hitch nothing leaps; in slow motion all but real time slows down.</summary>
    [Theory]
    [InlineData(1 / 60d, 1, 1, 50)]
    [InlineData(1 / 60d, .5f, .5, 25)]
    [InlineData(1 / 60d, 0, 0, 0)]
    [InlineData(2, 1, 3, 150)]
    public void TimePassesEvenly(double frame, float scale, double gameTime, int fixedSteps)
    {
        var counter = new Scenode("Counter").Add<Counter>();
        _game.Frame();
        double start = Clock.Now;
        int before = counter.Steps;
        Clock.Scale = scale;
        for (int i = 0; i < 60; i++)
        {
            _game.Game.Frame(frame);
        }

        // Sixty frames of 2 s make only 3 s, so a long frame counts for .05 s; the 150 steps are
        // 50 for each second of game time.
        Assert.Equal(gameTime, Clock.Now - start, .001);
        Assert.Equal(fixedSteps, counter.Steps - before, 1d);
    }

    /// <summary>Slow frames count in full by the player's watch. His computer's sleep doesn't.</summary>
    [Fact]
    public void SlowFramesTakeTheirTime()
    {
        double start = Clock.RealNow;
        foreach (double frame in (double[])[.2, 3, 3600, .3])
        {
            _game.Game.Frame(frame);
        }

        // .2, 3 and .3 make 3.5, so the hour adds just .05.
        Assert.Equal(3.55, Clock.RealNow - start, .001);
    }

    private sealed class Counter : StageletBehaviour, IFixedStep
    {
        public int Steps { get; private set; }

        public void FixedStep() => Steps++;
    }
}
