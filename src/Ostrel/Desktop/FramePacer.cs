namespace Ostrel.Desktop;

/// <summary>Keeps the game at 60 frames a second at most, on any monitor. All times are seconds.</summary>
internal sealed class FramePacer
{
    public const double FrameLength = 1 / 60d;

    /// <summary>
    /// Frames may come this much before their time. So a monitor that is a hair faster than 60 pictures a second sets
    /// the pace, and misses one only now and then.
    /// </summary>
    private const double Slack = .002;

    /// <summary>Steps that are this close to an even one count as even: the rest is noise and would make movement tremble.</summary>
    private const double Noise = .004;

    private double _due;
    private double _last;
    private double _rest;

    /// <summary>Starts afresh after a pause.</summary>
    public void Restart(double now) => (_due, _last, _rest) = (now, now - FrameLength, 0);

    /// <summary>How long the next frame has to wait.</summary>
    public double GetDelay(double now) => Math.Max(_due - Slack - now, 0);

    /// <summary>Begins a frame and returns the time since the last one.</summary>
    public double Begin(double now)
    {
        _due = Math.Max(_due, now) + FrameLength;
        double step = now - _last + _rest;
        _last = now;
        bool isEven = Math.Abs(step - FrameLength) < Noise;
        _rest = isEven ? step - FrameLength : 0;
        return isEven ? FrameLength : step;
    }
}
