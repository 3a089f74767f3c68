using Ostrel.Hosting;
using Ostrel.Resources;
using Ostrel.Scenes;
using Ostrel.Sound;

namespace Velmora.ClientCore.Sound;

/// <summary>
/// Plays music, one piece at a time with fades between them, and sounds, as many as are started. Each start gives
/// an id, by which it is found until it has ended.
/// </summary>
public sealed class AudioManager : StageletBehaviour, IAfterUpdates
{
    /// <summary>What <see cref="PlaySound(AudioClip?, float, bool, Transform?)"/> gives while sounds are switched off.</summary>
    public const int NoSound = -1;

    private static readonly PerGame<AudioState> StateSlot = new(() => new AudioState());
    private static readonly PerGame<AudioManager?> Current = new();

    /// <summary>The scene's own component, else one that the first access makes. It survives the change of scenes.</summary>
    [Living]
    public static AudioManager instance
    {
        get
        {
            if (Current.Value.Alive() is { } current)
            {
                return current;
            }

            var manager = SceneLoader.FindAll<AudioManager>().FirstOrDefault() ?? new Scenode(nameof(AudioManager)).Add<AudioManager>();
            manager.Node.KeepAcrossScenes();
            return Current.Value = manager;
        }
    }

    public static float globalVolume
    {
        get => State.vol;
        set => State.vol = value;
    }

    public static float globalMusicVolume
    {
        get => State.musicVol;
        set => State.musicVol = value;
    }

    public static float globalSoundsVolume
    {
        get => State.soundsVol;
        set => State.soundsVol = value;
    }

    /// <summary>Whether music is switched off. What plays pauses, and what is started meanwhile waits.</summary>
    public static bool MusicClose
    {
        get => State.musicClose;
        set
        {
            State.musicClose = value;
            if (value)
            {
                PauseAllMusic();
            }
            else
            {
                ResumeAllMusic();
            }
        }
    }

    /// <summary>Whether sounds are switched off. What plays stops, and nothing new starts.</summary>
    public static bool SoundClose
    {
        get => State.soundClose;
        set
        {
            State.soundClose = value;
            if (value)
            {
                StopAllSounds();
            }
        }
    }

    /// <summary>Whether starting a piece that already plays does nothing.</summary>
    public static bool ignoreDuplicateMusic
    {
        get => State.ignoreDuplicateMusic;
        set => State.ignoreDuplicateMusic = value;
    }

    public static bool ignoreDuplicateSounds
    {
        get => State.ignoreDuplicateSounds;
        set => State.ignoreDuplicateSounds = value;
    }

    /// <summary>Whoever asks for it will want sounds, so the component stands ready from then on.</summary>
    internal static AudioState State
    {
        get
        {
            _ = instance;
            return StateSlot.Value;
        }
    }

    /// <summary>Starts a piece of music and fades out what played before.</summary>
    /// <param name="clip">The piece.</param>
    /// <param name="volume">From 0 to 1.</param>
    /// <param name="loop">Whether it begins anew when it ends.</param>
    /// <param name="persist">Whether it plays on in the next scene.</param>
    /// <param name="fadeInSeconds">How long it takes to come.</param>
    /// <param name="fadeOutSeconds">How long it will take to go.</param>
    /// <param name="currentMusicfadeOutSeconds">How long the music of before takes to go; 0 or less leaves that to its own time.</param>
    /// <param name="sourceTransform">Where it sounds from; nowhere in particular without one.</param>
    public static int PlayMusic(
        AudioClip? clip,
        float volume = 1,
        bool loop = false,
        bool persist = false,
        float fadeInSeconds = 1,
        float fadeOutSeconds = 1,
        float currentMusicfadeOutSeconds = -1,
        Transform? sourceTransform = null)
    {
        if (ignoreDuplicateMusic && FindPlaying(State.musicAudio, clip) is { } duplicate)
        {
            return duplicate.audioID;
        }

        StopAllMusic(currentMusicfadeOutSeconds);
        var audio = new Audio(Audio.AudioType.Music, clip, loop, persist, volume, fadeInSeconds, fadeOutSeconds, sourceTransform);
        State.musicAudio.Add(audio);
        if (MusicClose)
        {
            audio.Pause();
        }

        return audio.audioID;
    }

    public static int PlaySound(AudioClip? clip, bool loop) => PlaySound(clip, 1, loop);

    /// <summary>Starts a sound; others play on.</summary>
    public static int PlaySound(AudioClip? clip, float volume = 1, bool loop = false, Transform? sourceTransform = null)
    {
        if (SoundClose)
        {
            return NoSound;
        }

        if (ignoreDuplicateSounds && FindPlaying(State.soundsAudio, clip) is { } duplicate)
        {
            return duplicate.audioID;
        }

        var audio = new Audio(Audio.AudioType.Sound, clip, loop, persist: false, volume, fadeIn: 0, fadeOut: 0, sourceTransform);
        State.soundsAudio.Add(audio);
        return audio.audioID;
    }

    /// <summary>Plays a sound of the packaged content.</summary>
    public static int PlaySound(string soundName) => PlaySound(PackagedResources.Load<AudioClip>(soundName));

    public static void StopAllMusic(float fadeOutSeconds = -1)
    {
        foreach (var music in State.musicAudio)
        {
            if (fadeOutSeconds > 0)
            {
                music.fadeOutSeconds = fadeOutSeconds;
            }

            music.Stop();
        }
    }

    public static void StopAllSounds() => State.soundsAudio.ForEach(static sound => sound.Stop());

    public static void StopAll(float fadeOutSeconds = -1)
    {
        StopAllMusic(fadeOutSeconds);
        StopAllSounds();
    }

    public static void StopSoundById(int soundId) => GetSoundAudio(soundId)?.Stop();

    public static void PauseAllMusic() => State.musicAudio.ForEach(static music => music.Pause());

    public static void PauseAllSounds() => State.soundsAudio.ForEach(static sound => sound.Pause());

    public static void PauseAll()
    {
        PauseAllMusic();
        PauseAllSounds();
    }

    public static void ResumeAllMusic()
    {
        if (!MusicClose)
        {
            State.musicAudio.ForEach(static music => music.Resume());
        }
    }

    public static void ResumeAllSounds() => State.soundsAudio.ForEach(static sound => sound.Resume());

    public static void ResumeAll()
    {
        ResumeAllMusic();
        ResumeAllSounds();
    }

    public static Audio? GetAudio(int id) => GetMusicAudio(id) ?? GetSoundAudio(id);

    public static Audio? GetMusicAudio(int id) => State.musicAudio.Find(music => music.audioID == id);

    public static Audio? GetSoundAudio(int id) => State.soundsAudio.Find(sound => sound.audioID == id);

    public static Audio? GetAudio(AudioClip clip) => GetMusicAudio(clip) ?? GetSoundAudio(clip);

    public static Audio? GetMusicAudio(AudioClip clip) => State.musicAudio.Find(music => ReferenceEquals(music.clip, clip));

    public static Audio? GetSoundAudio(AudioClip clip) => State.soundsAudio.Find(sound => ReferenceEquals(sound.clip, clip));

    /// <summary>Ids for sounds that the platform plays by itself: -100, -101 and so on.</summary>
    public static int GetNativeAudioId() => State.nativeAudioInitID--;

    /// <summary>After all others, so that what was started in this frame is heard from its first stroke.</summary>
    public void AfterUpdates()
    {
        Update(State.musicAudio);
        Update(State.soundsAudio);
    }

    protected override void OnEnable() => SceneLoader.Loaded.Add(OnSceneLoaded);

    protected override void OnDisable() => SceneLoader.Loaded.Remove(OnSceneLoaded);

    /// <summary>What is fading out for good does not count: whoever asks for it again wants to hear it.</summary>
    private static Audio? FindPlaying(List<Audio> entries, AudioClip? clip) => entries.Find(entry =>
        !entry.stopping && entry.audioSource.IsAlive() && entry.audioSource.IsPlaying && ReferenceEquals(entry.clip, clip));

    private static void Update(List<Audio> entries)
    {
        bool hasEnded = false;
        foreach (var entry in entries)
        {
            entry.Update();
            hasEnded |= !entry.playing && !entry.paused;
        }

        if (hasEnded)
        {
            Remove(entries, static entry => !entry.playing && !entry.paused);
        }
    }

    /// <summary>What has only just begun belongs to the new scene.</summary>
    private static void OnSceneLoaded(Scene scene)
    {
        Remove(State.musicAudio, static music => !music.persist && music.activated);
        Remove(State.soundsAudio, static sound => sound.activated);
    }

    private static void Remove(List<Audio> entries, Predicate<Audio> isOver)
    {
        foreach (var entry in entries)
        {
            if (isOver(entry) && entry.audioSource.IsAlive())
            {
                entry.audioSource.Destroy();
            }
        }

        entries.RemoveAll(isOver);
    }
}
