namespace Ostrel.Sound;

/// <summary>One playing of a clip. What is set on it is heard from the end of the frame on, all at the same moment.</summary>
public sealed class Voice(AudioClip clip)
{
    public AudioClip Clip => clip;

    public float Volume { get; set; } = 1;

    /// <summary>From -1, the left, to 1, the right.</summary>
    public float Pan { get; set; }

    public bool IsLooping { get; set; }

    /// <summary>A paused voice keeps its place.</summary>
    public bool IsPaused { get; set; }

    /// <summary>Whether it has run out or was stopped.</summary>
    public bool IsOver { get; private set; }

    public void Stop() => IsOver = true;
}
