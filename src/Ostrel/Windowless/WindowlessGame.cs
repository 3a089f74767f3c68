using System.Globalization;
using Ostrel.Drawing;
using Ostrel.Hosting;

namespace Ostrel.Windowless;

/// <summary>A game without a window, whose time is moved by hand.</summary>
public sealed class WindowlessGame : IDisposable
{
    public const double FrameLength = 1 / 60d;

    private readonly CultureInfo _culture = CultureInfo.CurrentCulture;

    public WindowlessGame(string contentFolder = "", int seed = 1, IGraphics? graphics = null)
    {
        // The same on every machine, however its owner writes numbers.
        CultureInfo.CurrentCulture = CultureInfo.InvariantCulture;
        Host = new WindowlessHost(contentFolder, seed, graphics);
        Game = new RunningGame(Host);
    }

    public WindowlessHost Host { get; }

    public RunningGame Game { get; private set; }

    /// <summary>One frame of a sixtieth of a second.</summary>
    public void Frame()
    {
        Host.Clock.Advance(TimeSpan.FromSeconds(FrameLength));
        Game.Frame(FrameLength);
        Host.Window.EndFrame();
    }

    public void Run(double seconds)
    {
        for (int frames = (int)Math.Round(seconds / FrameLength); frames > 0; frames--)
        {
            Frame();
        }
    }

    /// <summary>Runs until something has happened, and fails when it takes too long.</summary>
    public void RunUntil(Func<bool> condition, double atMost = 60)
    {
        for (double time = 0; !condition(); time += FrameLength)
        {
            if (time > atMost)
            {
                throw new TimeoutException($"It has not happened within {atMost} s of game time.");
            }

            Frame();
        }
    }

    /// <summary>
    /// Ends the game and starts it anew on the same computer. It hears nothing of its end, as when it is killed; a
    /// player who closes the window is announced first, by <see cref="Leave"/>.
    /// </summary>
    public void Restart()
    {
        Game.Dispose();
        Game = new RunningGame(Host);
    }

    /// <summary>What the host does when the player minimises or closes the window: the game brings to an end what is on its way.</summary>
    public void Leave()
    {
        Game.Leave();
        for (int frames = 0; frames < 60 && Game.TryWorkOn(); frames++)
        {
        }
    }

    public void Dispose()
    {
        Game.Dispose();
        Host.Dispose();
        CultureInfo.CurrentCulture = _culture;
    }
}
