namespace Velmora.ClientCore.Sound;

/// <summary>All sounds of a moment. What joins a few light ones is heard as it is; in a crowd each is softer, so that ten blows are hardly louder than one.</summary>
internal sealed class Crowd
{
    /// <summary>What a short sound weighs beside a blow.</summary>
    private const double ShortWeight = .5;

    private readonly List<(double Start, double Length, double Power)> voices = [];

    /// <summary>The volume for one that starts now. Those that have nearly ended hardly count.</summary>
    /// <param name="set">What it is.</param>
    /// <param name="now">The time.</param>
    /// <param name="length">How long it will last.</param>
    public float Join(SoundSet set, double now, double length)
    {
        voices.RemoveAll(voice => now - voice.Start >= voice.Length);
        double power = voices.Sum(voice => voice.Power * (1 - (now - voice.Start) / voice.Length));
        double volume = set.IsGreat ? 1 : 1 / (1 + power * power);
        voices.Add((now, length, volume * volume * (set.IsShort ? ShortWeight : 1)));
        return (float)volume;
    }
}
