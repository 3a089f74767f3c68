namespace Velmora.AppShell.Services;

/// <summary>Music and sounds by their ids in the table of sounds. This one plays nothing.</summary>
public class TessalyMusicBase
{
    public virtual bool MusicClose
    {
        get => false;
        set
        {
        }
    }

    public virtual bool SoundClose
    {
        get => false;
        set
        {
        }
    }

    public virtual void ClearMusicPool()
    {
    }

    public virtual void PlayMusic(
        int audioIndex,
        float volume,
        bool loop,
        bool persist,
        float fadeInSeconds,
        float fadeOutSeconds,
        float currentMusicfadeOutSeconds)
    {
    }

    /// <param name="audioIndex">The sound's id.</param>
    /// <param name="volume">0 stands for the global volume.</param>
    public virtual void PlaySound(int audioIndex, float volume = 0)
    {
    }

    public virtual void PlayMusic(string audioIndex)
    {
    }

    public virtual void PlaySound(string audioIndex)
    {
    }

    public virtual void SetMusicEnable(bool isEnable)
    {
    }

    public virtual void SetSoundEnable(bool isEnable)
    {
    }

    public virtual void StopAllMusic()
    {
    }

    public virtual void StopAllSound(bool isEnable)
    {
    }
}
