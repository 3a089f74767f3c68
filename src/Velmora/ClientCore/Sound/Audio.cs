/*
 * Holds one player component for a clip and steers its volume until the sound is over. The
 * constructor adds the player to a node, starts it silent and begins the first fade. Play, Stop
 * and SetVolume set a target; Update, which AudioManager calls after the frame's other updates,
 * moves the volume towards it and hands it to the player. An entry that is neither playing nor
 * paused after Update is dropped by the manager, which destroys its player, so these two flags
 * decide how long it lives.
 */
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.Sound;
using Ostrel.Timing;

namespace Velmora.ClientCore.Sound;

/// <summary>One started clip. It begins silent and fades to its volume, at once if the fade lasts no time.</summary>
public sealed class Audio
{
    /// <summary>Stands for "no fade of its own".</summary>
    private const float None = -1;

    private readonly AudioClip? initClip;
    private float tempFadeSeconds = None;
    /// <summary>
    /// Unscaled seconds since the fade began, not a share of it.
    /// </summary>
    private float fadeInterpolater;
    private float onFadeStartVolume;

    internal Audio(AudioType type, AudioClip? clip, bool loop, bool persist, float volume, float fadeIn, float fadeOut, Transform? source)
    {
        var manager = AudioManager.instance;
        audioID = AudioManager.State.audioCounter++;
        audioType = type;
        initClip = clip;
        this.loop = loop;
        this.persist = persist;
        fadeInSeconds = fadeIn;
        fadeOutSeconds = fadeOut;
        targetVolume = initTargetVolume = volume;
        sourceTransform = source ?? manager.Transform;
        audioSource = sourceTransform.Node.Add<AudioPlayer>();
        audioSource.Clip = clip;
        audioSource.Loop = loop;
        audioSource.Volume = 0;
        // Flat when it comes from the manager's own node, placed in space from any other.
        audioSource.SpatialBlend = ReferenceEquals(sourceTransform, manager.Transform) ? 0 : 1;
        Play();
    }

    public enum AudioType
    {
        Music,
        Sound,
    }

    public int audioID { get; }

    public AudioType audioType { get; }

    public Transform sourceTransform { get; }

    public AudioPlayer audioSource { get; }

    public bool loop { get; }

    /// <summary>Whether it is music that plays on in the next scene.</summary>
    public bool persist { get; }

    public float fadeInSeconds { get; set; }

    public float fadeOutSeconds { get; set; }

    /// <summary>Before the factors of the manager.</summary>
    public float volume { get; private set; }

    public float targetVolume { get; private set; }

    public float initTargetVolume { get; }

    public bool playing { get; private set; }

    public bool paused { get; private set; }

    /// <summary>Whether it fades out for good.</summary>
    public bool stopping { get; private set; }

    /// <summary>Whether it has been updated at least once.</summary>
    public bool activated { get; private set; }

    public AudioClip? clip => audioSource.IsAlive() ? audioSource.Clip : initClip;

    /// <summary>
    /// Goes back to the volume given at the start, whatever SetVolume has asked for since.
    /// </summary>
    public void Play() => Play(initTargetVolume);

    public void Play(float volume)
    {
        audioSource.Play();
        playing = true;
        stopping = false;
        StartFade(volume);
    }

    /// <summary>
    /// The player runs on until Update finds the volume at 0; one that is still silent ends with
    /// the next Update.
    /// </summary>
    public void Stop()
    {
        stopping = true;
        StartFade(0);
    }

    /// <summary>
    /// Update may then turn playing to false, and paused alone keeps the entry in the manager's
    /// list.
    /// </summary>
    public void Pause()
    {
        audioSource.Pause();
        paused = true;
    }

    public void UnPause()
    {
        audioSource.Resume();
        paused = false;

        // Known at once: while another window has the focus nobody would look, and it would be taken for finished.
        playing = audioSource.IsPlaying;
    }

    public void Resume() => UnPause();

    public void SetVolume(float volume) => SetVolume(volume, targetVolume < volume ? fadeOutSeconds : fadeInSeconds);

    public void SetVolume(float volume, float fadeSeconds) => SetVolume(volume, fadeSeconds, this.volume);

    public void SetVolume(float volume, float fadeSeconds, float startVolume)
    {
        StartFade(Math.Clamp(volume, 0, 1));
        // Must follow StartFade, which sets the start to the current volume.
        onFadeStartVolume = startVolume;
        tempFadeSeconds = fadeSeconds;
    }

    public void Set3DMinDistance(float min) => audioSource.MinDistance = min;

    public void Set3DMaxDistance(float max) => audioSource.MaxDistance = max;

    public void Set3DDistances(float min, float max)
    {
        Set3DMinDistance(min);
        Set3DMaxDistance(max);
    }

    /// <summary>Called once a frame.</summary>
    internal void Update()
    {
        if (!audioSource.IsAlive())
        {
            // Its object is gone and took the player along.
            playing = paused = false;
            return;
        }

        activated = true;
        Fade();
        var state = AudioManager.State;
        // Music at .5 with a global volume of .8, a music volume of 1 and a dip of .4 reaches the
        // player as .16.
        audioSource.Volume = volume * state.vol * (audioType == AudioType.Music ? state.musicVol * state.musicDip : state.soundsVol);
        if (volume == 0 && stopping)
        {
            audioSource.Stop();
            // Without clearing paused as well, an entry stopped during a pause would stay in the
            // list.
            stopping = playing = paused = false;
        }

        // Notices here that a clip has ended by itself.
        if (audioSource.IsPlaying != playing && RunningGame.Current.Host.Window.HasFocus)
        {
            playing = audioSource.IsPlaying;
        }
    }

    private void StartFade(float target)
    {
        fadeInterpolater = 0;
        onFadeStartVolume = volume;
        targetVolume = target;
    }

    private void Fade()
    {
        if (volume != targetVolume)
        {
            fadeInterpolater += Clock.UnscaledStep;
            float seconds = tempFadeSeconds != None ? tempFadeSeconds : volume < targetVolume ? fadeInSeconds : fadeOutSeconds;
            float share = seconds > 0 ? Math.Clamp(fadeInterpolater / seconds, 0, 1) : 1;
            // From 0 to .8 in 2 seconds, .5 seconds give a share of .25 and a volume of .2. The
            // full share takes the target itself, so that the comparisons for equality hold.
            volume = share == 1 ? targetVolume : float.Lerp(onFadeStartVolume, targetVolume, share);
        }

        if (volume == targetVolume)
        {
            // The one-off time ends with its fade; the next one uses the entry's own times again.
            tempFadeSeconds = None;
        }
    }
}
