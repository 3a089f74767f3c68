using Ostrel.Hosting;

#pragma warning disable VEL003 // The time is that of the running game.
namespace Ostrel.Timing;

/// <summary>The only place where the game reads time. Seconds, unless a date is asked for.</summary>
public static class Clock
{
    /// <summary>Game time since the start; it stands still while <see cref="Scale"/> is 0 and while the player is away.</summary>
    public static double Now => Time.Now;

    /// <summary>Game time since the last frame.</summary>
    public static float Step => Time.Step;

    /// <summary>Time since the start that ignores <see cref="Scale"/>.</summary>
    public static double UnscaledNow => Time.UnscaledNow;

    public static float UnscaledStep => Time.UnscaledStep;

    /// <summary>
    /// Seconds as the player's own watch counts them, however slow the frames are: for what his hand does, what he hears, and what comes from elsewhere.
    /// What he sees move goes by the others, which never leap.
    /// It stands still while he is away and while the computer sleeps.
    /// </summary>
    public static double RealNow => Time.RealNow;

    public static float RealStep => Time.RealStep;

    /// <summary>The length of a fixed step.</summary>
    public static float FixedStep => (float)GameTime.FixedStep;

    public static int FrameCount => Time.FrameCount;

    /// <summary>How fast game time runs: 1 is normal, 0 pauses.</summary>
    public static float Scale
    {
        get => Time.Scale;
        set => Time.Scale = MathF.Max(value, 0);
    }

    public static DateTime UtcNow => Time.WallClock.UtcNow;

    public static DateTime LocalNow => TimeZoneInfo.ConvertTimeFromUtc(UtcNow, TimeZone);

    public static TimeZoneInfo TimeZone => Time.WallClock.TimeZone;

    private static GameTime Time => RunningGame.Current.Time;
}
