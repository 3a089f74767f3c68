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

    /// <summary>Takes over what the player has chosen in the settings.</summary>
    public virtual void ReadSwitches()
    {
    }

    public virtual void ClearMusicPool()
    {
    }

    /// <summary>Brings a piece that is played soon.</summary>
    public virtual Task Prepare(int audioIndex) => Task.CompletedTask;

    /// <summary>Plays a piece in the place of the one before; it goes on when scenes change.</summary>
    public virtual void PlayMusic(
        int audioIndex,
        float volume = 1,
        bool loop = true,
        bool persist = true,
        float fadeInSeconds = 1.5f,
        float fadeOutSeconds = 1.5f,
        float currentMusicfadeOutSeconds = 1.5f)
    {
    }

    /// <param name="audioIndex">The sound's id.</param>
    /// <param name="volume">0 stands for the global volume.</param>
    public virtual void PlaySound(int audioIndex, float volume = 0)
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
