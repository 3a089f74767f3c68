using System.Runtime.Intrinsics;
using Synth.Mixing;
using Synth.Recipes;

namespace Synth.Instruments;

/// <summary>Turns one note into samples, layer by layer.</summary>
public static class Voice
{
    private const int Rate = StereoBuffer.Rate;
    private const int ControlStep = 8;
    private const double Brightest = 11000;

    public static StereoBuffer Render(Note note)
    {
        List<(Layer Layer, double[] Samples)> parts = [.. note.Instrument.Layers.Select(layer => (layer, Render(layer, note)))];
        StereoBuffer buffer = new(parts.Max(part => part.Samples.Length + (int)(part.Layer.Delay * Rate)));
        foreach ((var layer, double[] samples) in parts)
        {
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

        return buffer;
    }

    private static double[] Render(Layer layer, Note note)
    {
        double hertz = layer.Hertz > 0 ? layer.Hertz : Pitch.ToHertz(note.Pitch) * layer.Ratio;
        double decay = layer.Decay * note.Ring * Math.Pow(261.6 / Pitch.ToHertz(note.Pitch), layer.Track);
        double[] envelope = Envelope(layer, decay, note.Gate);
        double[] samples = layer.Kind switch
        {
            "string" => Strings(layer, hertz, decay, envelope),
            "noise" => Noise(layer, note, envelope),
            _ => Oscillator(layer, note, hertz, envelope),
        };
        Filter(layer, samples);
        FadeOut(samples, 128);
        return samples;
    }

    private static double[] Envelope(Layer layer, double decay, double gate)
    {
        double body = layer.Attack + layer.Hold + decay * 1.15;
        double ending = gate + layer.Release * 1.15;
        double seconds = layer.Sustain > 0 ? ending : layer.Release > 0 ? Math.Min(body, ending) : body;
        double[] envelope = new double[Math.Max(256, (int)(seconds * Rate))];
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

        return envelope;
    }

    private static double[] Oscillator(Layer layer, Note note, double hertz, double[] envelope)
    {
        double[] samples = new double[envelope.Length];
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

        return samples;
    }

    /// <summary>Rounds the jump of a saw wave, which would otherwise alias.</summary>
    private static double Corner(double phase, double step)
    {
        if (phase < step)
        {
            return -Math.Pow(1 - phase / step, 2);
        }

        return phase > 1 - step ? Math.Pow(1 + (phase - 1) / step, 2) : 0;
    }

    private static double[] Noise(Layer layer, Note note, double[] envelope)
    {
        Dice dice = new(FormattableString.Invariant($"{note.Instrument.Name} {note.Pitch} {note.Gain} {layer.Delay}"));
        return [.. envelope.Select(level => level * dice.Swing())];
    }

    /// <summary>A string as the sum of its partials, each a decaying rotation; four of them turn at a time.</summary>
    private static double[] Strings(Layer layer, double hertz, double decay, double[] envelope)
    {
        double[] samples = new double[envelope.Length];
        Span<double> starts = stackalloc double[4], gains = stackalloc double[4], cosines = stackalloc double[4], sines = stackalloc double[4];
        for (int first = 1; first <= layer.Partials; first += 4)
        {
            gains.Clear();
            starts.Clear();
            for (int lane = 0; lane < 4; lane++)
            {
                int n = first + lane;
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

        return samples;
    }

    private static void Filter(Layer layer, double[] samples)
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

    private delegate double Pass(ref StateFilter filter, double sample);

    private static void Filter(double[] samples, Sweep hertz, double q, Pass pass)
    {
        StateFilter filter = new();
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

    private static void FadeOut(double[] samples, int length)
    {
        for (int i = 0; i < length; i++)
        {
            samples[^(i + 1)] *= (double)i / length;
        }
    }
}
