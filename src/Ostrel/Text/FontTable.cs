using System.Buffers.Binary;

namespace Ostrel.Text;

/// <summary>A stretch of a font file. What lies outside it reads as 0, so a damaged font can't make a reader fail.</summary>
internal readonly struct FontTable(byte[] data, int start, int length)
{
    public int Length => length;

    public int Byte(int at) => Holds(at, 1) ? data[start + at] : 0;

    public int Unsigned(int at) => Holds(at, 2) ? BinaryPrimitives.ReadUInt16BigEndian(data.AsSpan(start + at)) : 0;

    public int Signed(int at) => (short)Unsigned(at);

    public uint Long(int at) => Holds(at, 4) ? BinaryPrimitives.ReadUInt32BigEndian(data.AsSpan(start + at)) : 0;

    /// <summary>The part from one place to another, cut off at the end of this one.</summary>
    public FontTable Part(long from, long to = int.MaxValue)
    {
        from = Math.Min(from, length);
        return new FontTable(data, start + (int)from, (int)Math.Max(Math.Min(to, length) - from, 0));
    }

    private bool Holds(int at, int bytes) => at >= 0 && at <= length - bytes;
}
