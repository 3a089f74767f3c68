namespace Velmora.ClientCore.Sound;

/// <summary>What the sound manager knows, whichever component runs it.</summary>
internal sealed class AudioState
{
    public float vol = 1;
    public float musicVol = 1;
    public float soundsVol = 1;

    /// <summary>By how much the music steps back for a fanfare; see <see cref="MixingDesk"/>.</summary>
    public float musicDip = 1;

    public bool musicClose;
    public bool soundClose;
    public bool ignoreDuplicateMusic;
    public bool ignoreDuplicateSounds;
    public int audioCounter;
    public int nativeAudioInitID = -100;

    /// <summary>In the order of their ids, as the sounds are.</summary>
    public readonly List<Audio> musicAudio = [];
    public readonly List<Audio> soundsAudio = [];
}
