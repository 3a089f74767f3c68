using Ostrel.Sound;
using Synth.Coding;
using Synth.Mixing;

namespace Ostrel.Tests.Sound;

/// <summary>A plain tone, packed as the game's sounds are.</summary>
internal static class TestTone
{
    public static AudioClip Create(int samples, double hertz, double peak)
    {
        var buffer = new StereoBuffer(samples);
        for (int i = 0; i < samples; i++)
        {
            buffer.Left[i] = buffer.Right[i] = (float)(peak * Math.Sin(2 * Math.PI * hertz * i / AudioClip.Rate));
        }

        return new AudioClip("tone", QoaEncoder.Encode(buffer));
    }

    /// <summary>The left channel of what the mixer gives next.</summary>
    public static float[] Read(Mixer mixer, int samples)
    {
        float[] both = new float[samples * 2];
        mixer.Read(both);
        return [.. both.Where((_, index) => index % 2 == 0)];
    }

    /// <summary>The largest jump from one sample to the next. A click is one that the tone itself never makes.</summary>
    public static double FindSteepest(float[] samples) => samples.Zip(samples.Skip(1), (a, b) => Math.Abs(b - a)).Max();
}
