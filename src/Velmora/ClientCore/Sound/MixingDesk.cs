using Ostrel.Hosting;
using Ostrel.Sound;
using Ostrel.Timing;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Resources;

namespace Velmora.ClientCore.Sound;

/// <summary>
/// Plays the sounds of the sound table so that many at once stay pleasant: files of a set take turns, none starts
/// twice at the same moment, crowds are thinned out, a click has one answer, and the music steps back for fanfares.
/// </summary>
public sealed class MixingDesk : IFrameModule
{
    private const int MostShortSounds = 4;

    /// <summary>The music's level during a fanfare: 8 dB less.</summary>
    private const float DippedMusic = .4f;

    private const float SecondsDown = .15f;
    private const float SecondsUp = .8f;

    private static readonly PerGame<MixingDesk> Main = new(() =>
    {
        var desk = new MixingDesk();
        RunningGame.Current.AddModule(desk);
        return desk;
    });

    private readonly Dictionary<string, SoundSet> sets = [];
    private readonly Crowd crowd = new();
    private readonly List<int> shortSounds = [];
    private readonly List<int> fanfares = [];

    /// <summary>The answer that this frame's click has had so far.</summary>
    private (int Frame, int Rank, int Id) answer = (-1, 0, AudioManager.NoSound);

    private MixingDesk()
    {
    }

    public int Order => 0;

    /// <summary>Plays the sound with that id in the table.</summary>
    /// <returns>The id by which <see cref="AudioManager"/> knows it, or <see cref="AudioManager.NoSound"/>.</returns>
    public static int Play(int id, float volume = 1) => Find(id) is { } row ? Main.Value.Play(row, volume) : AudioManager.NoSound;

    /// <summary>Plays the first sound of the table whose files bear that name, such as "button".</summary>
    public static int Play(string name, float volume = 1)
    {
        foreach (var row in TableManager.Instance.GetTable<TableSound>())
        {
            if (row.Sound_Res.AsSpan(row.Sound_Res.LastIndexOf('/') + 1).Equals(name, StringComparison.OrdinalIgnoreCase))
            {
                return Main.Value.Play(row, volume);
            }
        }

        Log.Warning($"There is no sound '{name}'.");
        return AudioManager.NoSound;
    }

    /// <summary>The sound or music with that id; null, and a warning in the log, if there is none.</summary>
    public static TableSound? Find(int id)
    {
        var row = TableManager.Instance.GetTableByID<TableSound>(id);
        if (row == null)
        {
            Log.Warning($"There is no sound {id}.");
        }

        return row;
    }

    public void Frame()
    {
        fanfares.RemoveAll(IsOver);
        ref float dip = ref AudioManager.State.musicDip;
        dip = fanfares.Count > 0
            ? MathF.Max(dip - (1 - DippedMusic) * Clock.UnscaledStep / SecondsDown, DippedMusic)
            : MathF.Min(dip + (1 - DippedMusic) * Clock.UnscaledStep / SecondsUp, 1);
    }

    private static bool IsOver(int id) => AudioManager.GetSoundAudio(id) is not { stopping: false };

    private int Play(TableSound row, float volume)
    {
        if (!sets.TryGetValue(row.Sound_Res, out var set))
        {
            sets.Add(row.Sound_Res, set = new SoundSet(row));
        }

        bool isAnswered = set.Rank > 0 && answer.Frame == Clock.FrameCount;
        if (AudioManager.SoundClose
            || (isAnswered && answer.Rank >= set.Rank)
            || set.TakeNext(Clock.RealNow) is not { } file
            || ResourcesManager.Instance.LoadResource<AudioClip>(file) is not { } clip)
        {
            return AudioManager.NoSound;
        }

        if (isAnswered)
        {
            // It has not been heard yet.
            AudioManager.StopSoundById(answer.Id);
        }

        float share = set.Rank > 0 ? 1 : crowd.Join(set, Clock.RealNow, clip.Length);
        int id = AudioManager.PlaySound(clip, volume * share);
        if (set.Rank > 0)
        {
            answer = (Clock.FrameCount, set.Rank, id);
        }

        if (set.IsShort)
        {
            shortSounds.RemoveAll(IsOver);
            shortSounds.Add(id);
            if (shortSounds.Count > MostShortSounds)
            {
                AudioManager.StopSoundById(shortSounds[0]);
            }
        }
        else if (set.IsFanfare)
        {
            fanfares.Add(id);
        }

        return id;
    }
}
