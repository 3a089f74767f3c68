/*
 * Measures a buffer's loudness from the power of its ear-weighted samples. Blocks runs each
 * channel through a shelf and a low cut and collects mean squares per block; OfEffect takes the
 * loudest run of four blocks, OfMusic a gated mean, and ToLufs turns either into decibels. The
 * buffer is left unchanged.
 */
namespace Synth.Mixing;

/// <summary>Loudness as the ear weighs it (ITU-R BS.1770 weighting), in LUFS.</summary>
public static class Loudness
{
    private const int Rate = StereoBuffer.Rate;

    /// <summary>The loudest fifth of a second: about the time over which the ear adds up a short sound.</summary>
    public static double OfEffect(StereoBuffer buffer)
    {
        double[] blocks = Blocks(buffer, Rate / 20);
        double loudest = 0;
        for (int i = 0; i < blocks.Length; i++)
        {
            // Runs near the end hold fewer than four blocks but are still divided by four, so a
            // sound of a single block counts 6 dB below that block's own power.
            loudest = Math.Max(loudest, blocks.Skip(i).Take(4).Sum() / 4);
        }

        return ToLufs(loudest);
    }

    /// <summary>The mean over a whole piece, leaving out what is 10 dB quieter than the rest.</summary>
    public static double OfMusic(StereoBuffer buffer)
    {
        double[] blocks = Blocks(buffer, Rate * 2 / 5);
        double gate = blocks.Average() / 10;
        return ToLufs(blocks.Where(block => block > gate).Average());
    }

    /// <summary>
    /// The tiny addend keeps silence finite, at about -120.7.
    /// </summary>
    private static double ToLufs(double power) => -.691 + 10 * Math.Log10(power + 1e-12);

    private static double[] Blocks(StereoBuffer buffer, int size)
    {
        // Rounds up so a partial last block has a place: 1050 samples in blocks of 500 make 3.
        // That block is still divided by the full size, as if padded with silence.
        double[] blocks = new double[(buffer.Length + size - 1) / size];
        foreach (float[] channel in new[] { buffer.Left, buffer.Right })
        {
            Biquad shelf = Biquad.EarShelf(), floor = Biquad.EarFloor();
            for (int i = 0; i < channel.Length; i++)
            {
                double heard = floor.Step(shelf.Step(channel[i]));
                blocks[i / size] += heard * heard / size;
            }
        }

        return blocks;
    }

    private sealed record Biquad(double B0, double B1, double B2, double A1, double A2)
    {
        private double first, second;

        public double Step(double input)
        {
            double output = B0 * input + first;
            // Must run before second is overwritten, since it needs the value from the previous
            // sample.
            first = B1 * input - A1 * output + second;
            second = B2 * input - A2 * output;
            return output;
        }

        public static Biquad EarShelf()
        {
            // Constant input passes at gain 1, and the gain rises to high, about 1.585 or 4 dB, at
            // the top.
            double k = Math.Tan(Math.PI * 1681.974 / Rate), q = .70718, high = Math.Pow(10, 3.99984 / 20), band = Math.Pow(high, .49967);
            double scale = 1 / (1 + k / q + k * k);
            return new((high + band * k / q + k * k) * scale, 2 * (k * k - high) * scale, (high - band * k / q + k * k) * scale,
                2 * (k * k - 1) * scale, (1 - k / q + k * k) * scale);
        }

        public static Biquad EarFloor()
        {
            double k = Math.Tan(Math.PI * 38.1355 / Rate), q = .50033, scale = 1 / (1 + k / q + k * k);
            return new(1, -2, 1, 2 * (k * k - 1) * scale, (1 - k / q + k * k) * scale);
        }
    }
}
