/*
 * Writes a RIFF head of 44 bytes and then the samples as 16 bit numbers, in the order they come.
 */
using Ostrel.Sound;

namespace Synth.Coding;

/// <summary>For listening: any player opens it.</summary>
public static class WaveFile
{
    /// <summary>Writes 16 bit stereo.</summary>
    /// <param name="path">The new file.</param>
    /// <param name="samples">Both channels by turns.</param>
    public static void Write(string path, ReadOnlySpan<float> samples)
    {
        using BinaryWriter writer = new(File.Create(path));
        int bytes = samples.Length * sizeof(short);
        writer.Write("RIFF"u8);
        // The size of all that follows this field: 36 more bytes of head, then the data.
        writer.Write(36 + bytes);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)2);
        writer.Write(AudioClip.Rate);
        // Bytes a second: two channels of two bytes each make 4 for every moment.
        writer.Write(AudioClip.Rate * 4);
        writer.Write((short)4);
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(bytes);
        foreach (float sample in samples)
        {
            // Expects samples from -1 to 1, which become -32767 to 32767.
            writer.Write((short)MathF.Round(sample * 32767));
        }
    }
}
