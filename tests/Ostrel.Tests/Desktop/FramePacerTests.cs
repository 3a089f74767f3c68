using Ostrel.Desktop;

namespace Ostrel.Tests.Desktop;

/// <summary>Frames as the host's loop runs them, on monitors of all kinds.</summary>
public sealed class FramePacerTests
{
    [Theory]
    [InlineData(30, 30)]
    [InlineData(59.94, 59.94)]
    [InlineData(60, 60)]
    [InlineData(60.02, 60)]
    [InlineData(75, 60)]
    [InlineData(144, 60)]
    [InlineData(1000, 60)]
    public void TheGameRunsAtSixtyFramesASecondAtMost(double monitor, double frames)
    {
        const double seconds = 20, work = .003;
        var pacer = new FramePacer();
        pacer.Restart(0);
        double now = 0, gameTime = 0;
        int count = 0;
        for (; now < seconds; count++)
        {
            gameTime += pacer.Begin(now);

            // The picture is handed over when the monitor begins its next one.
            now = Math.Ceiling((now + work) * monitor) / monitor;
            now += pacer.GetDelay(now);
        }

        Assert.Equal(frames, count / seconds, .2);
        Assert.Equal(now, gameTime, .04);
    }
}
