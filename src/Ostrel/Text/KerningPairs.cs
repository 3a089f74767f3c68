namespace Ostrel.Text;

/// <summary>Corrections of the distance between two glyphs.</summary>
internal readonly struct KerningPairs
{
    private readonly FontTable _pairs;
    private readonly int _count;

    public KerningPairs(FontTable table)
    {
        // The length that a subtable states can't hold more than 10,920 pairs, their number can: go by that.
        bool isPlain = table.Unsigned(0) == 0 && table.Unsigned(2) > 0 && (table.Unsigned(8) & 0xFF07) == 1;
        if (isPlain)
        {
            _pairs = table.Part(18);
            _count = Math.Min(table.Unsigned(10), _pairs.Length / 6);
        }
    }

    public int Find(int left, int right)
    {
        uint wanted = ((uint)left << 16) | (uint)right;
        int low = 0, high = _count;
        while (low < high)
        {
            int middle = (low + high) / 2;
            uint pair = _pairs.Long(6 * middle);
            if (pair == wanted)
            {
                return _pairs.Signed(6 * middle + 4);
            }

            if (pair < wanted)
            {
                low = middle + 1;
            }
            else
            {
                high = middle;
            }
        }

        return 0;
    }
}
