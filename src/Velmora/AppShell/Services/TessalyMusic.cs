/*
 * Turns sound ids into playback: MixingDesk finds the row of an id, and AudioManager does the
 * playing. Music clips are kept in m_MusicPool after their first use, while single sounds go
 * straight to MixingDesk. The player's choice lives in AudioManager twice, as a closed flag and as
 * a global volume, and ReadSwitches brings both into line.
 */
using Ostrel.Preferences;
using Ostrel.Sound;
using Velmora.ClientCore.Resources;
using Velmora.ClientCore.Sound;

namespace Velmora.AppShell.Services;

/// <summary>Plays music and sounds by their ids in the table of sounds, as far as the player wants to hear them.</summary>
public sealed class TessalyMusic : TessalyMusicBase
{
    /// <summary>Pieces that were played in this scene.</summary>
    private readonly Dictionary<int, AudioClip> m_MusicPool = [];

    public override bool MusicClose
    {
        get => AudioManager.MusicClose;
        set => AudioManager.MusicClose = value;
    }

    public override bool SoundClose
    {
        get => AudioManager.SoundClose;
        set => AudioManager.SoundClose = value;
    }

    /// <summary>
    /// Only a stored "0" closes a channel; a missing entry counts as "1" and leaves it open at
    /// volume 1. The flags must be set first, since the volumes are derived from them.
    /// </summary>
    public override void ReadSwitches()
    {
        SoundClose = PreferenceStore.GetText("SoundState", "1") == "0";
        MusicClose = PreferenceStore.GetText("MusicState", "1") == "0";
        SetSoundEnable(!SoundClose);
        SetMusicEnable(!MusicClose);
    }

    /// <summary>
    /// Forgets the clips but stops nothing; the next PlayMusic of an id loads it again.
    /// </summary>
    public override void ClearMusicPool() => m_MusicPool.Clear();

    public override Task Prepare(int audioIndex) =>
        MixingDesk.Find(audioIndex) is { } row ? ResourcesManager.Instance.OpenAhead(row.Sound_Res) : Task.CompletedTask;

    public override void PlayMusic(
        int audioIndex,
        float volume = 1,
        bool loop = true,
        bool persist = true,
        float fadeInSeconds = 1.5f,
        float fadeOutSeconds = 1.5f,
        float currentMusicfadeOutSeconds = 1.5f)
    {
        if (!m_MusicPool.TryGetValue(audioIndex, out var clip))
        {
            // An unknown id or a failed load ends here, before AudioManager is called, so this
            // request leaves the current music alone. Nothing is pooled either, and a later call
            // tries again.
            if (MixingDesk.Find(audioIndex) is not { } row
                || ResourcesManager.Instance.LoadResource<AudioClip>(row.Sound_Res) is not { } loaded)
            {
                return;
            }

            m_MusicPool[audioIndex] = clip = loaded;
        }

        AudioManager.PlayMusic(clip, volume, loop, persist, fadeInSeconds, fadeOutSeconds, currentMusicfadeOutSeconds);
    }

    /// <summary>
    /// Any volume closer to 0 than .001 becomes 1: .0005 plays at 1, but .002 stays .002.
    /// </summary>
    public override void PlaySound(int audioIndex, float volume = 0) => MixingDesk.Play(audioIndex, MathF.Abs(volume) < .001f ? 1 : volume);

    public override void SetMusicEnable(bool isEnable) => AudioManager.globalMusicVolume = isEnable ? 1 : 0;

    public override void SetSoundEnable(bool isEnable) => AudioManager.globalSoundsVolume = isEnable ? 1 : 0;

    public override void StopAllMusic() => AudioManager.StopAllMusic();

    public override void StopAllSound(bool isEnable) => AudioManager.StopAllSounds();
}
