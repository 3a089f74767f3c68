using System.Runtime.InteropServices;
using Ostrel.Sound;
using Synth.Coding;
using Synth.Mixing;

namespace Stage;

/// <summary>Writes down what a player would hear, in the game's own time, and tells what started when.</summary>
internal sealed class Recorder(string file) : ISoundDevice, IDisposable
{
    private readonly Mixer _mixer = new();
    private readonly List<float> _samples = [];
    private readonly List<Voice> _new = [];
    private int _start;
    private double _frames;

    /// <summary>What comes from now on counts; what plays already is heard on.</summary>
    public void Start() => _start = _samples.Count;

    public void Play(Voice voice)
    {
        _new.Add(voice);
        _mixer.Play(voice);
    }

    public void EndFrame(float seconds)
    {
        // What gave way to another sound of the same frame is never heard.
        foreach (var voice in _new.Where(static voice => !voice.IsOver))
        {
            Console.WriteLine(FormattableString.Invariant($"{(double)(_samples.Count - _start) / 2 / AudioClip.Rate,7:0.00} {voice.Clip}"));
        }

        _new.Clear();
        _mixer.EndFrame(seconds);
        int done = _samples.Count;
        _frames += seconds;
        CollectionsMarshal.SetCount(_samples, (int)(_frames * AudioClip.Rate) * 2);
        _mixer.Read(CollectionsMarshal.AsSpan(_samples)[done..]);
    }

    public void SetAway(bool isAway) => _mixer.SetAway(isAway);

    public void Dispose()
    {
        var samples = CollectionsMarshal.AsSpan(_samples)[_start..];
        WaveFile.Write(file, samples);
        var heard = new StereoBuffer(samples.Length / 2);
        for (int i = 0; i < heard.Length; i++)
        {
            (heard.Left[i], heard.Right[i]) = (samples[2 * i], samples[2 * i + 1]);
        }

        Console.WriteLine(FormattableString.Invariant($"The loudest moment has {Loudness.OfEffect(heard):0.0} LUFS."));
    }
}
