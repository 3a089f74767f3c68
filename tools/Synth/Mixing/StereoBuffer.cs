/*
 * Holds left and right samples of equal, fixed length at the rate of AudioClip, and offers the
 * mixing, scaling, cutting and peak search that the renderers build on. Add and Scale change the
 * arrays in place, while Cut returns a new buffer.
 */
using Ostrel.Sound;

namespace Synth.Mixing;

public sealed class StereoBuffer(int length)
{
    public const int Rate = AudioClip.Rate;

    public float[] Left { get; } = new float[length];
    public float[] Right { get; } = new float[length];
    public int Length => Left.Length;
    public double Seconds => (double)Length / Rate;

    /// <summary>Mixes another buffer in. What runs over the end of a loop sounds on at its beginning, elsewhere it is lost.</summary>
    public void Add(StereoBuffer other, int start, float gain, bool isLoop)
    {
        // Lets a loop take a start up to one length before 0: -10 in a loop of 100 begins at 90.
        int at = isLoop ? (start + Length) % Length : start;
        for (int i = 0; i < other.Length; i++, at++)
        {
            if (at >= Length)
            {
                if (!isLoop)
                {
                    return;
                }

                at = 0;
            }

            Left[at] += other.Left[i] * gain;
            Right[at] += other.Right[i] * gain;
        }
    }

    public void Scale(double gain)
    {
        for (int i = 0; i < Length; i++)
        {
            Left[i] *= (float)gain;
            Right[i] *= (float)gain;
        }
    }

    /// <summary>
    /// Copies the beginning; length may not exceed Length, or Array.Copy throws.
    /// </summary>
    public StereoBuffer Cut(int length)
    {
        StereoBuffer cut = new(length);
        Array.Copy(Left, cut.Left, length);
        Array.Copy(Right, cut.Right, length);
        return cut;
    }

    public double Peak() => Math.Max(Left.Max(Math.Abs), Right.Max(Math.Abs));
}
