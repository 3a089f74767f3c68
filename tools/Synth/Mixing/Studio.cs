using Synth.Instruments;
using Synth.Recipes;

namespace Synth.Mixing;

/// <summary>Mixes a track's notes, puts them into a room and brings the result to its loudness.</summary>
public static class Studio
{
    private const int Rate = StereoBuffer.Rate;
    private const double Ceiling = .84;

    // A very short sound may stand out by its peak although it is no louder than others: it is turned down a little, and a
    // peak that would still poke out is held first.
    private const double Crest = 12;
    private const double MostTamed = 3;

    public static StereoBuffer Render(Track track)
    {
        bool isLoop = track.LoopSeconds > 0;
        bool IsBeforeHush(Note note) => track.Hush > 0 && note.Start < track.Hush;
        var mix = Mix(track, track.Notes.Where(note => !IsBeforeHush(note)));
        if (track.Hush > 0)
        {
            var before = Mix(track, track.Notes.Where(IsBeforeHush)).Cut((int)(track.Hush * Rate));
            FadeOut(before, Rate / 40);
            mix.Add(before, 0, 1, false);
        }

        Soften(mix, track, isLoop);
        var result = isLoop ? mix : Trim(mix);
        if (isLoop)
        {
            result.Scale(FromDecibels(track.Class.Loudness - Loudness.OfMusic(result)));
        }
        else
        {
            Limit(result, FromDecibels(Loudness.OfEffect(result) + Crest + MostTamed));
            double loudness = Loudness.OfEffect(result);
            double poke = 20 * Math.Log10(result.Peak()) - (loudness + Crest);
            result.Scale(FromDecibels(track.Class.Loudness - loudness - Math.Clamp(poke, 0, MostTamed)));
        }

        Limit(result, Ceiling);
        return result;
    }

    private static double FromDecibels(double decibels) => Math.Pow(10, decibels / 20);

    /// <summary>Plays notes together in the track's room.</summary>
    private static StereoBuffer Mix(Track track, IEnumerable<Note> notes)
    {
        bool isLoop = track.LoopSeconds > 0;
        int length = (int)Math.Round((isLoop ? track.LoopSeconds : track.Length) * Rate);
        StereoBuffer dry = new(length), wet = new(length);
        foreach (var strokes in notes.GroupBy(note => note with { Start = 0 }).Chunk(32))
        {
            var sounds = new StereoBuffer[strokes.Length];
            Parallel.For(0, sounds.Length, i => sounds[i] = Voice.Render(strokes[i].Key));
            foreach ((var stroke, var sound) in strokes.Zip(sounds))
            {
                foreach (var note in stroke)
                {
                    int start = (int)Math.Round(note.Start * Rate);
                    dry.Add(sound, start, (float)note.Instrument.Level, isLoop);
                    wet.Add(sound, start, (float)(note.Instrument.Level * note.Instrument.Room), isLoop);
                }
            }
        }

        // A loop runs through everything that has a memory twice; the second time its end is still in the air at its start.
        Room room = new(track.RoomSeconds);
        if (isLoop)
        {
            room.AddTo(new StereoBuffer(length), wet, 0);
        }

        room.AddTo(dry, wet, track.Room);
        return dry;
    }

    private static void Soften(StereoBuffer buffer, Track track, bool isLoop)
    {
        double peak = buffer.Peak();
        foreach (float[] channel in new[] { buffer.Left, buffer.Right })
        {
            StateFilter top = new(), floor = new();
            top.Tune(track.Treble, .6);
            floor.Tune(35, .7);
            for (int pass = isLoop ? 0 : 1; pass < 2; pass++)
            {
                for (int i = 0; i < channel.Length; i++)
                {
                    double sample = channel[i];
                    if (pass == 1 && track.Drive > 0)
                    {
                        sample = Math.Tanh(sample / peak * track.Drive) * peak / track.Drive;
                    }

                    sample = floor.High(top.Low(sample));
                    if (pass == 1)
                    {
                        channel[i] = (float)sample;
                    }
                }
            }
        }
    }

    /// <summary>Cuts the silence after a sound and lets its last part fade, so that it ends at nothing.</summary>
    private static StereoBuffer Trim(StereoBuffer buffer)
    {
        double threshold = buffer.Peak() * .0015;
        int end = buffer.Length;
        while (end > Rate / 50 && Math.Abs(buffer.Left[end - 1]) < threshold && Math.Abs(buffer.Right[end - 1]) < threshold)
        {
            end--;
        }

        var cut = buffer.Cut(end);
        FadeOut(cut, Math.Min(end * 2 / 5, Rate / 3));
        return cut;
    }

    private static void FadeOut(StereoBuffer buffer, int length)
    {
        for (int i = 0; i < length; i++)
        {
            float gain = (float)(.5 - .5 * Math.Cos(Math.PI * i / length));
            buffer.Left[^(i + 1)] *= gain;
            buffer.Right[^(i + 1)] *= gain;
        }
    }

    /// <summary>Holds peaks under a ceiling by turning the level down smoothly around them, never by clipping.</summary>
    private static void Limit(StereoBuffer buffer, double ceiling)
    {
        if (buffer.Peak() <= ceiling)
        {
            return;
        }

        const int reach = 96;
        int length = buffer.Length;
        double[] needed = new double[length];
        for (int i = 0; i < length; i++)
        {
            needed[i] = Math.Min(1, ceiling / (Math.Max(Math.Abs(buffer.Left[i]), Math.Abs(buffer.Right[i])) + 1e-9));
        }

        double[] lowest = new double[length];
        for (int i = 0; i < length; i++)
        {
            double low = 1;
            for (int j = Math.Max(0, i - reach); j < Math.Min(length, i + reach + 1); j++)
            {
                low = Math.Min(low, needed[j]);
            }

            lowest[i] = low;
        }

        double sum = 0;
        double LowestAt(int i) => lowest[Math.Clamp(i, 0, length - 1)];
        for (int i = -reach; i < reach; i++)
        {
            sum += LowestAt(i);
        }

        for (int i = 0; i < length; i++)
        {
            sum += LowestAt(i + reach);
            float gain = (float)(sum / (2 * reach + 1));
            sum -= LowestAt(i - reach);
            buffer.Left[i] *= gain;
            buffer.Right[i] *= gain;
        }
    }
}
