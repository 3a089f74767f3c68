namespace Ostrel.Sound;

/// <summary>
/// The figures of the QOA format: 16 bit samples in slices of twenty, each slice a 64 bit word that holds one
/// of sixteen step sizes and three bits for each sample's distance from its guess. All numbers are big-endian.
/// </summary>
public static class QoaFormat
{
    /// <summary>"qoaf", the first four bytes; the number of samples in each channel follows.</summary>
    public const uint Mark = 0x71_6F_61_66;

    public const int HeaderLength = 8;

    /// <summary>Samples of one channel in a slice.</summary>
    public const int SliceLength = 20;

    /// <summary>A frame begins anew with the predictors' state; it has so many slices for each channel, the last one fewer.</summary>
    public const int SlicesInFrame = 256;

    public const int FrameHeaderLength = 8;

    /// <summary>The predictor's state of one channel in a frame's head.</summary>
    public const int StateLength = 16;

    private static readonly short[] AllDistances = [.. Enumerable.Range(0, 16).SelectMany(GetDistances)];

    /// <summary>The eight distances that can be stored with a step size from 0 to 15.</summary>
    public static ReadOnlySpan<short> Distances(int step) => AllDistances.AsSpan(step * 8, 8);

    private static IEnumerable<short> GetDistances(int step)
    {
        double size = Math.Round(Math.Pow(step + 1, 2.75));
        return new[] { .75, -.75, 2.5, -2.5, 4.5, -4.5, 7, -7 }
            .Select(share => (short)Math.Round(size * share, MidpointRounding.AwayFromZero));
    }
}
