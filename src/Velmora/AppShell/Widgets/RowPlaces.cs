namespace Velmora.AppShell.Widgets;

/// <summary>Where the rows of a long list begin. Until a row has been seen its height is a guess.</summary>
internal sealed class RowPlaces
{
    private float[] tops = [0];

    public int Count { get; private set; }

    /// <summary>Where the last row ends.</summary>
    public float End => tops[Count];

    /// <summary>The place of a row, or for the row after the last one where that would be.</summary>
    public float GetTop(int row) => tops[row];

    /// <summary>Rows that were there before keep their heights.</summary>
    /// <param name="count">How many there are now.</param>
    /// <param name="guess">The height of a new one, with the gap below it.</param>
    public void Resize(int count, Func<int, float> guess)
    {
        if (tops.Length <= count)
        {
            Array.Resize(ref tops, Math.Max(count + 1, tops.Length * 2));
        }

        for (; Count < count; Count++)
        {
            tops[Count + 1] = tops[Count] + guess(Count);
        }

        Count = count;
    }

    /// <returns>By how much it differs from the height before.</returns>
    public float SetHeight(int row, float height)
    {
        float change = height - (tops[row + 1] - tops[row]);
        for (int i = row + 1; change != 0 && i <= Count; i++)
        {
            tops[i] += change;
        }

        return change;
    }

    /// <summary>The row at a place, the first or the last one beyond them.</summary>
    public int Find(float place)
    {
        int index = Array.BinarySearch(tops, 0, Count, place);
        return Math.Clamp(index < 0 ? ~index - 1 : index, 0, Math.Max(Count - 1, 0));
    }
}
