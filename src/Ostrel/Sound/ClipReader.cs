/*
 * Turns a clip's packed bytes into floats, in whatever amounts the caller asks for. Read copies
 * out of one decoded slice and has DecodeSlice refill it whenever the position reaches a slice
 * boundary. Position, byte offset and predictors carry over between calls, so each playback needs
 * a reader of its own.
 */
using System.Buffers.Binary;

namespace Ostrel.Sound;

/// <summary>Decodes a clip from its start, sample by sample; a loop runs on from the last sample to the first.</summary>
public sealed class ClipReader(AudioClip clip)
{
    private const int Channels = 2;

    private readonly float[] _slice = new float[QoaFormat.SliceLength * Channels];
    private SamplePredictor _left;
    private SamplePredictor _right;
    private int _sample;
    /// <summary>
    /// In bytes, where the next undecoded frame or slice begins; it must move in step with _sample.
    /// </summary>
    private int _offset = QoaFormat.HeaderLength;

    /// <summary>Fills a buffer with both channels by turns.</summary>
    /// <returns>How much of it was filled; less than all where a clip ends that does not loop.</returns>
    public int Read(Span<float> samples, bool isLooping)
    {
        int done = 0;
        while (done < samples.Length)
        {
            if (_sample == clip.SampleCount)
            {
                // An empty clip ends even when looping, or the loop would never fill anything.
                if (!isLooping || clip.SampleCount == 0)
                {
                    break;
                }

                (_sample, _offset) = (0, QoaFormat.HeaderLength);
            }

            int place = _sample % QoaFormat.SliceLength;
            if (place == 0)
            {
                DecodeSlice();
            }

            // Counts left-right pairs, so the buffer's length must be even. At sample 45 of 50,
            // place is 5: the slice has 15 left, but the clip only 5.
            int count = Math.Min(Math.Min(QoaFormat.SliceLength - place, clip.SampleCount - _sample), (samples.Length - done) / Channels);
            _slice.AsSpan(place * Channels, count * Channels).CopyTo(samples[done..]);
            _sample += count;
            done += count * Channels;
        }

        return done;
    }

    private static SamplePredictor ReadState(ReadOnlySpan<byte> bytes)
    {
        Span<short> state = stackalloc short[QoaFormat.StateLength / sizeof(short)];
        for (int i = 0; i < state.Length; i++)
        {
            state[i] = BinaryPrimitives.ReadInt16BigEndian(bytes[(i * sizeof(short))..]);
        }

        return SamplePredictor.Read(state);
    }

    private void DecodeSlice()
    {
        var data = clip.Data.Span;
        // True every 5120 samples. Sample 0 counts too, so a loop gets fresh predictors without a
        // reset.
        if (_sample % (QoaFormat.SliceLength * QoaFormat.SlicesInFrame) == 0)
        {
            _left = ReadState(data[(_offset + QoaFormat.FrameHeaderLength)..]);
            _right = ReadState(data[(_offset + QoaFormat.FrameHeaderLength + QoaFormat.StateLength)..]);
            _offset += QoaFormat.FrameHeaderLength + QoaFormat.StateLength * Channels;
        }

        Decode(BinaryPrimitives.ReadUInt64BigEndian(data[_offset..]), ref _left, _slice);
        Decode(BinaryPrimitives.ReadUInt64BigEndian(data[(_offset + sizeof(ulong))..]), ref _right, _slice.AsSpan(1));
        _offset += sizeof(ulong) * Channels;
    }

    private static void Decode(ulong slice, ref SamplePredictor predictor, Span<float> samples)
    {
        var distances = QoaFormat.Distances((int)(slice >> 60));
        // Below the four step bits lie twenty groups of three, the earliest sample highest; i
        // skips the other channel's places.
        for (int i = 0, shift = 57; shift >= 0; i += Channels, shift -= 3)
        {
            int miss = distances[(int)(slice >> shift) & 7];
            int sample = Math.Clamp(predictor.Guess() + miss, short.MinValue, short.MaxValue);
            // Must follow Guess, since it shifts the history, and takes the clamped sample.
            predictor.Learn(sample, miss);
            samples[i] = sample / 32768f;
        }
    }
}
