using Ostrel.Sound;

namespace Synth.Coding;

/// <summary>Turns one channel into slices, each with the step size that comes closest to the samples.</summary>
internal sealed class ChannelEncoder(float[] samples)
{
    // Each error shapes the next two, so that together they hiss above 14 kHz, where the ear is dull, rather than
    // around 8 kHz, where nothing in the sounds would cover it.
    private const double LastErrorShare = -.6;
    private const double ErrorBeforeShare = .4;

    private SamplePredictor _predictor = SamplePredictor.Fresh;
    private double _lastError;
    private double _errorBefore;
    private int _step;

    public SamplePredictor Predictor => _predictor;

    public ulong EncodeSlice(int start)
    {
        var slice = samples.AsSpan(start, Math.Min(QoaFormat.SliceLength, samples.Length - start));
        var (predictor, lastError, errorBefore, firstStep) = (_predictor, _lastError, _errorBefore, _step);
        ulong best = 0;
        double lowest = double.MaxValue;

        // The last slice's step is often the best again, and then the others are soon given up.
        for (int i = 0; i < 16; i++)
        {
            int step = (firstStep + i) & 15;
            var distances = QoaFormat.Distances(step);
            var (attempt, last, before) = (predictor, lastError, errorBefore);
            ulong code = (ulong)step;
            double cost = 0;
            foreach (float sample in slice)
            {
                double wanted = sample * 32768 + LastErrorShare * last + ErrorBeforeShare * before;
                int guess = attempt.Guess();
                int nearest = FindNearest(distances, wanted - guess);
                int decoded = Math.Clamp(guess + distances[nearest], short.MinValue, short.MaxValue);
                attempt.Learn(decoded, distances[nearest]);
                (last, before) = (decoded - wanted, last);
                cost += last * last + Math.Pow(attempt.Excess, 2);
                if (cost >= lowest)
                {
                    break;
                }

                code = code << 3 | (uint)nearest;
            }

            if (cost < lowest)
            {
                (lowest, best) = (cost, code);
                (_predictor, _lastError, _errorBefore, _step) = (attempt, last, before, step);
            }
        }

        return best << 3 * (QoaFormat.SliceLength - slice.Length);
    }

    /// <summary>The distances go by pairs, up and down, each pair farther than the last.</summary>
    private static int FindNearest(ReadOnlySpan<short> distances, double wanted)
    {
        int code = 0;
        while (code < 6 && 2 * Math.Abs(wanted) > distances[code] + distances[code + 2])
        {
            code += 2;
        }

        return wanted < 0 ? code + 1 : code;
    }
}
