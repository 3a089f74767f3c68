namespace Ostrel.Timing;

internal sealed class GameTime(IWallClock wallClock)
{
    public const double FixedStep = .02;

    private double _fixedRest;

    public IWallClock WallClock { get; } = wallClock;

    public double Now { get; private set; }

    public double UnscaledNow { get; private set; }

    public float Step { get; private set; }

    public float UnscaledStep { get; private set; }

    public double RealNow { get; private set; }

    public float RealStep { get; private set; }

    public float Scale { get; set; } = 1;

    /// <summary>Whether the game's own time stands still, whatever <see cref="Scale"/> says.</summary>
    public bool IsStill { get; set; }

    public int FrameCount { get; private set; }

    /// <param name="seconds">What the frame counts for.</param>
    /// <param name="realSeconds">How long it has taken.</param>
    public void Advance(double seconds, double realSeconds)
    {
        FrameCount++;
        RealStep = (float)realSeconds;
        RealNow += realSeconds;
        float scale = IsStill ? 0 : Scale;
        UnscaledStep = (float)seconds;
        UnscaledNow += seconds;
        Step = (float)(seconds * scale);
        Now += seconds * scale;
        _fixedRest += seconds * scale;
    }

    public bool TakeFixedStep()
    {
        // A hair of tolerance, or steps of exactly 0.02 s would drift by one frame now and then.
        if (_fixedRest < FixedStep - 1e-9)
        {
            return false;
        }

        _fixedRest -= FixedStep;
        return true;
    }
}
