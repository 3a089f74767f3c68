/*
 * Encodes a stereo buffer as a whole QOA file: a file head, then frames, each a head followed by
 * slices of left and right by turns. Encode works out the full length first and then fills the
 * array through a span that shrinks as it is written. Each ChannelEncoder carries its state from
 * slice to slice, so slices must be encoded in order, and a frame's head before its slices,
 * because it stores the predictors as they stand at that moment.
 */
using System.Buffers.Binary;
using Ostrel.Sound;
using Synth.Mixing;

namespace Synth.Coding;

/// <summary>Writes QOA files, which have a fifth of the samples' size and are decoded while they play.</summary>
public static class QoaEncoder
{
    private const int Channels = 2;
    private const int FrameHeadLength = QoaFormat.FrameHeaderLength + QoaFormat.StateLength * Channels;
    private const int SamplesInFrame = QoaFormat.SliceLength * QoaFormat.SlicesInFrame;

    public static byte[] Encode(StereoBuffer buffer)
    {
        int slices = CountSlices(buffer.Length);
        int frames = (slices + QoaFormat.SlicesInFrame - 1) / QoaFormat.SlicesInFrame;
        byte[] file = new byte[QoaFormat.HeaderLength + frames * FrameHeadLength + slices * sizeof(ulong) * Channels];
        BinaryPrimitives.WriteUInt32BigEndian(file, QoaFormat.Mark);
        BinaryPrimitives.WriteInt32BigEndian(file.AsSpan(4), buffer.Length);

        // In a loop the first samples follow the last ones, so the predictors begin with what they learn there.
        ChannelEncoder[] channels = [new(buffer.Left), new(buffer.Right)];
        // Encodes up to one frame's worth of slices from the end and drops the codes, keeping only
        // the state. Max makes a shorter buffer start at 0.
        for (int start = Math.Max(0, slices - QoaFormat.SlicesInFrame) * QoaFormat.SliceLength; start < buffer.Length; start += QoaFormat.SliceLength)
        {
            Array.ForEach(channels, channel => channel.EncodeSlice(start));
        }

        var rest = file.AsSpan(QoaFormat.HeaderLength);
        for (int start = 0; start < buffer.Length; start += QoaFormat.SliceLength)
        {
            if (start % SamplesInFrame == 0)
            {
                WriteFrameHead(rest, Math.Min(buffer.Length - start, SamplesInFrame), channels);
                rest = rest[FrameHeadLength..];
            }

            foreach (var channel in channels)
            {
                BinaryPrimitives.WriteUInt64BigEndian(rest, channel.EncodeSlice(start));
                rest = rest[sizeof(ulong)..];
            }
        }

        return file;
    }

    /// <summary>
    /// Rounds up, so a single sample left over still takes a whole slice, while no samples take
    /// none.
    /// </summary>
    private static int CountSlices(int samples) => (samples + QoaFormat.SliceLength - 1) / QoaFormat.SliceLength;

    private static void WriteFrameHead(Span<byte> head, int samples, ChannelEncoder[] channels)
    {
        int length = FrameHeadLength + CountSlices(samples) * sizeof(ulong) * Channels;
        BinaryPrimitives.WriteInt32BigEndian(head, Channels << 24 | AudioClip.Rate);
        // Samples fill the upper 16 bits and the length the lower 16, so both must fit there. The
        // length includes this head.
        BinaryPrimitives.WriteInt32BigEndian(head[4..], samples << 16 | length);
        head = head[QoaFormat.FrameHeaderLength..];
        Span<short> state = stackalloc short[QoaFormat.StateLength / sizeof(short)];
        foreach (var channel in channels)
        {
            channel.Predictor.Write(state);
            foreach (short value in state)
            {
                BinaryPrimitives.WriteInt16BigEndian(head, value);
                head = head[sizeof(short)..];
            }
        }
    }
}
