namespace Velmora.Level.Taps;

/// <summary>Who gets the taps on the board.</summary>
public enum ControlMode
{
    /// <summary>The level's rule.</summary>
    Regular = 0,

    /// <summary>Whoever waits for a cell, such as a booster.</summary>
    Click = 1,

    /// <summary>Nobody: the rule plays by itself.</summary>
    Autopilot = 2,
}
