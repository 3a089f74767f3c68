using System.Buffers.Binary;

namespace Ostrel.Sound;

/// <summary>A sound or a piece of music, as it was packed; it is decoded while it plays.</summary>
public sealed class AudioClip
{
    /// <summary>All clips have this many samples a second, as nearly all sound cards do, and two channels.</summary>
    public const int Rate = 48000;

    /// <param name="name">The asset's name.</param>
    /// <param name="data">A QOA file.</param>
    /// <exception cref="InvalidDataException">It is none, or of another kind than the game's.</exception>
    public AudioClip(string name, ReadOnlyMemory<byte> data)
    {
        var bytes = data.Span;
        if (bytes.Length < QoaFormat.HeaderLength + QoaFormat.FrameHeaderLength || BinaryPrimitives.ReadUInt32BigEndian(bytes) != QoaFormat.Mark)
        {
            throw new InvalidDataException($"The sound '{name}' is no QOA file.");
        }

        uint kind = BinaryPrimitives.ReadUInt32BigEndian(bytes[QoaFormat.HeaderLength..]);
        if (kind != (2 << 24 | Rate))
        {
            throw new InvalidDataException($"The sound '{name}' has {kind >> 24} channels at {kind & 0xFFFFFF} Hz instead of 2 at {Rate}.");
        }

        Name = name;
        Data = data;
        SampleCount = (int)BinaryPrimitives.ReadUInt32BigEndian(bytes[4..]);
    }

    public string Name { get; }

    /// <summary>Seconds.</summary>
    public double Length => (double)SampleCount / Rate;

    /// <summary>In each channel.</summary>
    public int SampleCount { get; }

    internal ReadOnlyMemory<byte> Data { get; }

    public override string ToString() => Name;
}
