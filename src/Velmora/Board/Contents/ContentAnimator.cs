using System.Collections.Frozen;
using Ostrel.Effects;
using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.Board.Effects;

namespace Velmora.Board.Contents;

/// <summary>
/// Moves a piece's picture in its place, by names. All pieces share the movements listed here; a template names those in which
/// its kind differs.
/// </summary>
public sealed class ContentAnimator : StageletBehaviour
{
    /// <summary>What a piece does when nothing else moves it; only some kinds have it.</summary>
    private const string Breath = "Breathe";

    private static readonly FrozenDictionary<string, string> CommonClips = new Dictionary<string, string>
    {
        ["Pressed"] = "refuse",
        ["ChipColor"] = "hint",
        ["Landing"] = "land-soft",
        ["Landing2"] = "land-hard",
        ["Nudge"] = "nudge-down",
        ["Aside"] = "nudge-aside",
        ["Flashing"] = "gleam",
        ["NodeGrayFlashing"] = "charged",
        ["Overload"] = "overload",
        ["Drawn"] = "drawn",
        ["Add"] = "special-born",
        ["Appear"] = "appear",
        ["LayerDown"] = "hit",
        ["Hop"] = "hop",
        ["Sigh"] = "sigh",
        ["Ready"] = "ready",
        ["Leave"] = "leave",
        ["Collect"] = "collect",
    }.ToFrozenDictionary();

    private Mover? mover;
    private string? current_clip;

    public List<Clip> clips = [];

    /// <summary>It goes on while the game's time stands still.</summary>
    public bool ignoreTimeScale;

    /// <summary>The movement that its template gives that name, or null.</summary>
    public Clip? this[string clip_name] => clips.Find(clip => clip.name == clip_name);

    /// <summary>All movements for which its piece asks: a template that names another one has no effect.</summary>
    public SortedSet<string> GetClipNames() => [.. CommonClips.Keys, Breath, .. Node.GetAll<IAnimated>().SelectMany(static part => part.GetAnimationNames())];

    /// <param name="clip_name">One that the piece doesn't have is ignored.</param>
    /// <param name="strength">1 as written, 0 not at all.</param>
    /// <param name="delay">Seconds until it begins.</param>
    public void Play(string clip_name, float strength = 1, float delay = 0)
    {
        if (FindMotion(clip_name) is { } motion && FindMover() is { } player)
        {
            current_clip = clip_name;
            player.IgnoresPause = ignoreTimeScale;
            player.Play(motion, strength, delay);
        }
    }

    /// <summary>Plays it, and lets a routine wait for its end.</summary>
    public Wait PlayAndWait(string clip_name)
    {
        Play(clip_name);
        return Wait.Until(() => !IsPlaying(clip_name));
    }

    /// <summary>Plays it as soon as nothing else moves the piece.</summary>
    public void CompleteAndPlay(string clip_name)
    {
        if (FindMotion(clip_name) != null)
        {
            StartRoutine(PlayNext(clip_name));
        }
    }

    /// <summary>From now on it plays its clip "Breathe", if it has one, whenever nothing else moves it.</summary>
    /// <param name="delay">Seconds until it begins.</param>
    public void Breathe(float delay)
    {
        if (FindMotion(Breath) is { } motion && FindMover() is { } player)
        {
            player.Idle = motion;
            player.Play(motion, delay: delay);
        }
    }

    public void Stop(string clip_name)
    {
        if (IsPlaying(clip_name))
        {
            mover!.Stop();
        }
    }

    /// <summary>Lets a clip that goes on for ever end where it began. It no longer counts as playing.</summary>
    public void Complete(string clip_name)
    {
        if (IsPlaying(clip_name))
        {
            mover!.Complete();
            current_clip = null;
        }
    }

    public bool IsPlaying(string clip_name) => current_clip == clip_name && IsPlaying();

    /// <summary>Whether it moves in any other way than it always does.</summary>
    public bool IsPlaying() => mover.Alive() is { Motion: { } motion } player && motion != player.Idle;

    /// <summary>What a clip does on this piece, or null.</summary>
    public Motion? FindMotion(string clip_name)
    {
        if (EffectManager.main == null)
        {
            return null;
        }

        string? name = this[clip_name]?.clip ?? CommonClips.GetValueOrDefault(clip_name);
        return name == null ? null : EffectManager.main.FindMotion(name);
    }

    private IEnumerator<Wait> PlayNext(string clip_name)
    {
        while (IsPlaying())
        {
            yield return Wait.Frame;
        }

        Play(clip_name);
    }

    [Living]
    private Mover? FindMover()
    {
        if (!mover.IsAlive())
        {
            mover = Node.GetAll<Mover>() is [var first, ..] ? first : null;
            if (mover.IsAlive() && EffectManager.main != null)
            {
                mover.Field = EffectManager.main.Field;
                mover.Size = Node.TryGet<ISlotContent>()?.size ?? 1;
            }
        }

        return mover;
    }
}
