namespace Ostrel.Sound;

/// <summary>What the host plays sounds on.</summary>
public interface ISoundDevice
{
    /// <summary>Plays a new voice, from the end of this frame on.</summary>
    void Play(Voice voice);

    /// <summary>Called when a frame is over: takes in what the game has set on the voices, and ends those that have run out.</summary>
    /// <param name="seconds">The length of the frame.</param>
    void EndFrame(float seconds);

    /// <summary>Holds everything while the player is away.</summary>
    void SetAway(bool isAway);
}
