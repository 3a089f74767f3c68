/*
 * Renders a note by working out each layer of its instrument separately and summing the panned
 * results into one stereo buffer. CountSamples fixes a layer's length first; then the envelope is
 * filled, a string, noise or oscillator source is shaped by it, and filters and a short fade
 * follow. The class keeps no changing state beyond the shared array pool, so Studio can render
 * many notes in parallel.
 */
using System.Buffers;
using System.Runtime.Intrinsics;
using Synth.Mixing;
using Synth.Recipes;

namespace Synth.Instruments;

/// <summary>Turns one note into samples, layer by layer.</summary>
public static class Voice
{
    private const int Rate = StereoBuffer.Rate;
    /// <summary>
    /// Samples between updates of vibrato, bends, tremolo and filter tuning, which need costly
    /// powers, sines and tangents.
    /// </summary>
    private const int ControlStep = 8;
    private const double Brightest = 11000;

    public static StereoBuffer Render(Note note)
    {
        var layers = note.Instrument.Layers;
        int[] lengths = [.. layers.Select(layer => CountSamples(layer, note))];
        StereoBuffer buffer = new(layers.Zip(lengths).Max(part => part.Second + (int)(part.First.Delay * Rate)));
        foreach ((var layer, int length) in layers.Zip(lengths))
        {
            // There are thousands of notes: fresh arrays would cost more than what is worked out in them.
            double[] envelope = ArrayPool<double>.Shared.Rent(length), samples = ArrayPool<double>.Shared.Rent(length);
            // Rented arrays can be longer than asked for and still hold old values, so spans cut
            // them to size and each step overwrites or clears before it reads.
            Render(layer, note, envelope.AsSpan(0, length), samples.AsSpan(0, length));
            Add(layer, note, samples.AsSpan(0, length), buffer);
            ArrayPool<double>.Shared.Return(envelope);
            ArrayPool<double>.Shared.Return(samples);
        }

        return buffer;
    }

    private static void Add(Layer layer, Note note, ReadOnlySpan<double> samples, StereoBuffer buffer)
    {
        // Pan -1 to 1 becomes an angle from 0 to a quarter turn, which keeps the summed power of
        // both sides constant. The middle gives .707 twice, brought back to 1 by the root of 2;
        // hard left gives 1.414 and 0.
        double angle = (Math.Clamp(layer.Pan + note.Pan, -1, 1) + 1) * Math.PI / 4;
        double gain = layer.Gain * Math.Pow(note.Gain, layer.Touch) * Math.Sqrt(2);
        (float left, float right) = ((float)(gain * Math.Cos(angle)), (float)(gain * Math.Sin(angle)));
        int delay = (int)(layer.Delay * Rate);
        for (int i = 0; i < samples.Length; i++)
        {
            buffer.Left[i + delay] += (float)samples[i] * left;
            buffer.Right[i + delay] += (float)samples[i] * right;
        }
    }

    private static void Render(Layer layer, Note note, Span<double> envelope, Span<double> samples)
    {
        double hertz = layer.Hertz > 0 ? layer.Hertz : Pitch.ToHertz(note.Pitch) * layer.Ratio;
        double decay = GetDecay(layer, note);
        FillEnvelope(layer, decay, note.Gate, envelope);
        switch (layer.Kind)
        {
            case "string":
                Strings(layer, hertz, decay, envelope, samples);
                break;
            case "noise":
                Noise(layer, note, envelope, samples);
                break;
            default:
                Oscillator(layer, note, hertz, envelope, samples);
                break;
        }

        Filter(layer, samples);
        FadeOut(samples, 128);
    }

    private static double GetDecay(Layer layer, Note note) =>
        layer.Decay * note.Ring * Math.Pow(261.6 / Pitch.ToHertz(note.Pitch), layer.Track);

    /// <summary>
    /// A sustained layer lasts until its release has died away; one with neither sustain nor
    /// release rings out its decay whatever the gate; otherwise the earlier end counts. The 1.15
    /// carries the fall to 69 dB: attack .001 and decay 1 alone give 1.151 seconds. The minimum of
    /// 256 leaves room for the fade of 128.
    /// </summary>
    private static int CountSamples(Layer layer, Note note)
    {
        double body = layer.Attack + layer.Hold + GetDecay(layer, note) * 1.15;
        double ending = note.Gate + layer.Release * 1.15;
        double seconds = layer.Sustain > 0 ? ending : layer.Release > 0 ? Math.Min(body, ending) : body;
        return Math.Max(256, (int)(seconds * Rate));
    }

    private static void FillEnvelope(Layer layer, double decay, double gate, Span<double> envelope)
    {
        // e^-6.908 is about .001, so multiplying by this for decay * Rate samples falls by 60 dB.
        // Without decay the factor is 1 and the level stays at 1 whatever Sustain is.
        double fall = decay > 0 ? Math.Exp(-6.908 / (decay * Rate)) : 1;
        double release = layer.Release > 0 ? Math.Exp(-6.908 / (layer.Release * Rate)) : 1;
        double level = 1, released = 1, tremolo = 1;
        for (int i = 0; i < envelope.Length; i++)
        {
            double time = (double)i / Rate;
            if (time > layer.Attack + layer.Hold)
            {
                level = layer.Sustain + (level - layer.Sustain) * fall;
            }

            if (time > gate)
            {
                released *= release;
            }

            double rise = time < layer.Attack ? .5 - .5 * Math.Cos(Math.PI * time / layer.Attack) : 1;
            if (layer.Tremolo.Depth > 0 && i % ControlStep == 0)
            {
                tremolo = 1 - layer.Tremolo.Depth * (.5 - .5 * Math.Cos(2 * Math.PI * layer.Tremolo.Rate * time));
            }

            envelope[i] = level * released * rise * tremolo;
        }
    }

    /// <summary>
    /// Phase counts turns from 0 to 1 and step is turns per sample. Adding up steps, rather than
    /// computing phase from time, keeps the wave unbroken while bend and vibrato move the pitch.
    /// </summary>
    private static void Oscillator(Layer layer, Note note, double hertz, ReadOnlySpan<double> envelope, Span<double> samples)
    {
        double phase = 0, modulator = 0, step = 0, index = layer.Index;
        double indexFall = Math.Exp(-6.908 / (layer.IndexDecay * Rate));
        for (int i = 0; i < samples.Length; i++)
        {
            if (i % ControlStep == 0)
            {
                double time = (double)i / Rate;
                double vibrato = Math.Pow(2, layer.Vibrato.Depth / 1200 * Math.Sin(2 * Math.PI * layer.Vibrato.Rate * time));
                step = hertz * layer.Bend.At(time) * note.Bend.At(time) * vibrato / Rate;
            }

            // The switch binds tighter than the product, so the envelope scales whichever wave is
            // chosen. The last arm is the saw, the one kind left once Layer has refused unknown
            // ones.
            samples[i] = envelope[i] * layer.Kind switch
            {
                "sine" => Math.Sin(2 * Math.PI * phase),
                "triangle" => Math.Sin(2 * Math.PI * phase) - Math.Sin(6 * Math.PI * phase) / 9 + Math.Sin(10 * Math.PI * phase) / 25,
                "fm" => Math.Sin(2 * Math.PI * phase + index * Math.Sin(2 * Math.PI * modulator)),
                _ => 1 - 2 * phase + Corner(phase, step),
            };
            phase = (phase + step) % 1;
            modulator = (modulator + step * layer.ModulatorRatio) % 1;
            index *= indexFall;
        }
    }

    /// <summary>Rounds the jump of a saw wave, which would otherwise alias.</summary>
    private static double Corner(double phase, double step)
    {
        // The plain saw jumps from -1 to 1 at the wrap. The correction is +1 just before it and -1
        // just after, so both sides meet at 0, and it shrinks to nothing one step away.
        if (phase < step)
        {
            return -Math.Pow(1 - phase / step, 2);
        }

        return phase > 1 - step ? Math.Pow(1 + (phase - 1) / step, 2) : 0;
    }

    private static void Noise(Layer layer, Note note, ReadOnlySpan<double> envelope, Span<double> samples)
    {
        // The seed leaves Start out, so equal strokes get the same noise wherever they fall, and
        // Studio can render them once and reuse the sound. Invariant formatting keeps the
        // machine's culture out of the seed.
        Dice dice = new(FormattableString.Invariant($"{note.Instrument.Name} {note.Pitch} {note.Gain} {layer.Delay}"));
        for (int i = 0; i < samples.Length; i++)
        {
            samples[i] = envelope[i] * dice.Swing();
        }
    }

    /// <summary>A string as the sum of its partials, each a decaying rotation; four of them turn at a time.</summary>
    private static void Strings(Layer layer, double hertz, double decay, ReadOnlySpan<double> envelope, Span<double> samples)
    {
        samples.Clear();
        Span<double> starts = stackalloc double[4], gains = stackalloc double[4], cosines = stackalloc double[4], sines = stackalloc double[4];
        for (int first = 1; first <= layer.Partials; first += 4)
        {
            // Lanes skipped by the break below keep stale rotations; zero gains and starts hold
            // them silent.
            gains.Clear();
            starts.Clear();
            for (int lane = 0; lane < 4; lane++)
            {
                int n = first + lane;
                // Stiffness stretches upper partials: at .001 the tenth lies at 10.49 times the
                // base, not 10. Frequency rises with n, so the first one too high ends the batch.
                double partial = hertz * n * Math.Sqrt(1 + layer.Stiffness * n * n);
                if (n > layer.Partials || partial > Brightest)
                {
                    break;
                }

                double excited = layer.PluckedAt > 0 ? Math.Sin(Math.PI * n * layer.PluckedAt) : 1;
                double gain = excited * Math.Pow(n, -layer.Tilt) / (1 + Math.Pow(partial / layer.Felt, 2));

                // Partials that all started at zero would add up to a click.
                (double high, double wide) = Math.SinCos(Math.PI * n * n / layer.Partials);
                (gains[lane], starts[lane]) = (gain * wide, gain * high);

                // The envelope already falls at the first partial's pace; higher ones fall faster.
                double extra = decay > 0 ? Math.Exp(-6.908 * layer.Damping * (n - 1) / (decay * Rate)) : 1;
                (double sine, double cosine) = Math.SinCos(2 * Math.PI * partial / Rate);
                (cosines[lane], sines[lane]) = (extra * cosine, extra * sine);
            }

            // Turning (x, y) by a fixed angle and shrinking it by extra replaces a sine and an
            // exponential per sample and partial. Only y is heard.
            Vector256<double> x = Vector256.Create<double>(gains), y = Vector256.Create<double>(starts);
            Vector256<double> cos = Vector256.Create<double>(cosines), sin = Vector256.Create<double>(sines);
            for (int i = 0; i < samples.Length; i++)
            {
                samples[i] += Vector256.Sum(y);
                (x, y) = (x * cos - y * sin, x * sin + y * cos);
            }
        }

        for (int i = 0; i < samples.Length; i++)
        {
            samples[i] *= envelope[i];
        }
    }

    private static void Filter(Layer layer, Span<double> samples)
    {
        if (layer.BandPass.IsSet)
        {
            Filter(samples, layer.BandPass, layer.Resonance, (ref StateFilter filter, double sample) => filter.Band(sample));
        }

        if (layer.LowPass.IsSet)
        {
            Filter(samples, layer.LowPass, layer.Resonance, (ref StateFilter filter, double sample) => filter.Low(sample));
        }

        if (layer.HighPass.IsSet)
        {
            Filter(samples, layer.HighPass, .7, (ref StateFilter filter, double sample) => filter.High(sample));
        }
    }

    /// <summary>
    /// StateFilter is a struct: without ref each call would advance a copy and the filter would
    /// lose its memory.
    /// </summary>
    private delegate double Pass(ref StateFilter filter, double sample);

    private static void Filter(Span<double> samples, Sweep hertz, double q, Pass pass)
    {
        StateFilter filter = new();
        // One control step past the sweep makes sure of a tuning at its final value. A sweep of 20
        // samples gives 28, so tuning happens at 0, 8, 16 and 24, the last with the sweep
        // complete.
        double end = (hertz.Seconds * Rate) + ControlStep;
        for (int i = 0; i < samples.Length; i++)
        {
            if (i % ControlStep == 0 && i <= end)
            {
                filter.Tune(hertz.At((double)i / Rate), q);
            }

            samples[i] = pass(ref filter, samples[i]);
        }
    }

    /// <summary>
    /// The last sample becomes 0. Needs at least length samples, which CountSamples grants.
    /// </summary>
    private static void FadeOut(Span<double> samples, int length)
    {
        for (int i = 0; i < length; i++)
        {
            samples[^(i + 1)] *= (double)i / length;
        }
    }
}
