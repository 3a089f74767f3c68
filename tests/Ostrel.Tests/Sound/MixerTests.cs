/*
 * Reads samples straight from the mixer and judges them by their peak, their largest jump and
 * their end. Voices are handed over or changed first, then EndFrame is called, and only then are
 * samples read. TestTone supplies the clips and the left channel of the result. Pure tones are
 * used because their peak and steepest step are known, so a click or a cut wave stands out.
 */
using Ostrel.Sound;

namespace Ostrel.Tests.Sound;

/// <summary>What the sound card gets to play.</summary>
public sealed class MixerTests
{
    private const int BlockLength = 128;

    private readonly Mixer _mixer = new();

    [Fact]
    public void PackingKeepsTheSound()
    {
        // No whole number of slices or frames.
        var clip = TestTone.Create(12345, 440, .5);
        Assert.Equal(12345d / AudioClip.Rate, clip.Length, 9);
        float[] samples = new float[30000];
        // Read gives the number of floats written, two for each of the 12345 samples, though the
        // buffer has room for more.
        Assert.Equal(2 * 12345, new ClipReader(clip).Read(samples, isLooping: false));
        // The left channel lies at the even places. It is compared with the formula the tone was
        // made from, and the root of the mean square may be at most .002 against a peak of .5.
        double error = Enumerable.Range(0, 12345).Average(i => Math.Pow(samples[2 * i] - .5 * Math.Sin(2 * Math.PI * 440 * i / AudioClip.Rate), 2));
        Assert.InRange(Math.Sqrt(error), 0, .002);
    }

    [Fact]
    public void ALoopRunsOnFromItsLastSampleToItsFirst()
    {
        // A hundred whole waves fill the clip, so no step of the endless tone is larger than those within it.
        var clip = TestTone.Create(12345, 100d * AudioClip.Rate / 12345, .5);
        Play(new Voice(clip) { IsLooping = true });
        float[] samples = TestTone.Read(_mixer, AudioClip.Rate * 3);
        // The tone's own steepest step is .5 * 2π * 100 / 12345, about .025. A gap at the seam
        // would exceed .03.
        Assert.InRange(TestTone.FindSteepest(samples), .02, .03);
        // One wave is about 123 samples long, so the last 200 contain a full peak if the loop
        // still sounds at the end.
        Assert.InRange(samples[^200..].Max(), .49, .51);
    }

    [Fact]
    public void ManySoundsAreTurnedDownInsteadOfCutOff()
    {
        var clip = TestTone.Create(AudioClip.Rate, 440, .8);
        // Thirty equal tones in step would add up to a peak of 24, far beyond the range of 1.
        Play([.. Enumerable.Range(0, 30).Select(_ => new Voice(clip))]);
        float[] samples = TestTone.Read(_mixer, AudioClip.Rate / 2);
        Assert.InRange(samples.Max(), .9, .98);

        // A cut wave would stand still at its top.
        float[] later = samples[4800..];
        Assert.DoesNotContain(Enumerable.Range(1, later.Length - 2), i => later[i] > .5f && later[i] == later[i + 1] && later[i] == later[i - 1]);
        Assert.InRange(TestTone.FindSteepest(later), .03, .06);
    }

    [Fact]
    public void SoundsBeginAtFullStrengthAndEndWithoutAClick()
    {
        // Two seconds at 440 Hz are 880 whole waves, so the loop has no jump of its own that could
        // pass for a click.
        var voice = new Voice(TestTone.Create(AudioClip.Rate * 2, 440, .5)) { IsLooping = true };
        Play(voice);
        float[] samples = TestTone.Read(_mixer, BlockLength * 20);
        // The second block must already reach the full peak of .5, so the start may not be faded
        // in slowly.
        Assert.InRange(samples[BlockLength..(BlockLength * 2)].Max(), .49, .51);

        voice.IsPaused = true;
        _mixer.EndFrame(0);
        samples = TestTone.Read(_mixer, AudioClip.Rate / 4);
        // The upper limit rules out a sudden break, the lower one shows that the tone was still
        // sounding when the pause came. The last sample must be exactly silent.
        Assert.InRange(TestTone.FindSteepest(samples), .02, .032);
        Assert.Equal(0, samples[^1]);

        voice.IsPaused = false;
        _mixer.EndFrame(0);
        Assert.InRange(TestTone.Read(_mixer, AudioClip.Rate / 4).Max(), .49, .51);

        voice.Stop();
        _mixer.EndFrame(0);
        samples = TestTone.Read(_mixer, AudioClip.Rate / 4);
        Assert.InRange(TestTone.FindSteepest(samples), .02, .032);
        Assert.Equal(0, samples[^1]);
    }

    [Fact]
    public void WhatHasRunOutIsOverForTheGameToo()
    {
        var voice = new Voice(TestTone.Create(AudioClip.Rate, 440, .5));
        Play(voice);
        // Half a second before and half a second after the absence make up the clip's one second.
        // What is read while away must not use any of it.
        TestTone.Read(_mixer, AudioClip.Rate / 2);
        _mixer.SetAway(true);
        TestTone.Read(_mixer, AudioClip.Rate);
        _mixer.SetAway(false);
        Assert.False(voice.IsOver);
        TestTone.Read(_mixer, AudioClip.Rate / 2);
        // The voice's end is asked for only after EndFrame, as a game would see it from one frame
        // to the next.
        _mixer.EndFrame(0);
        Assert.True(voice.IsOver);
    }

    private void Play(params Voice[] voices)
    {
        Array.ForEach(voices, _mixer.Play);
        // Called once after all voices are handed over, so that they start together.
        _mixer.EndFrame(0);
    }
}
