namespace Ostrel.Text;

/// <summary>
/// Turns heights into pixels so that the tops of small, capital and tall letters lie on whole rows. Otherwise
/// every horizontal edge of a text would be a grey row, at another shade for each size.
/// </summary>
internal sealed class PixelFit
{
    // Below it, a round letter's overshoot shows as a grey shadow rather than as roundness.
    private const float LeastOvershoot = .5f;

    private readonly float[] _heights = new float[8];
    private readonly float[] _rows = new float[8];
    private int _count;
    private float _size;

    public void Set(in LetterHeights letters, float size)
    {
        _size = size;
        _count = 0;
        float overshoot = letters.Overshoot, rest = overshoot * size < LeastOvershoot ? 0 : overshoot * size;
        Add(-overshoot, -rest);
        Add(0, 0);
        foreach (float height in (ReadOnlySpan<float>)[letters.Small, letters.Capital, letters.Tall])
        {
            if (height > _heights[_count - 1])
            {
                float row = MathF.Round(height * size);
                Add(height, row);
                Add(height + overshoot, row + rest);
            }
        }
    }

    /// <summary>Pixels above the baseline.</summary>
    public float Apply(float height)
    {
        int next = 0;
        while (next < _count && _heights[next] < height)
        {
            next++;
        }

        if (next == 0 || next == _count)
        {
            int end = next == 0 ? 0 : _count - 1;
            return _rows[end] + (height - _heights[end]) * _size;
        }

        float share = (height - _heights[next - 1]) / (_heights[next] - _heights[next - 1]);
        return _rows[next - 1] + share * (_rows[next] - _rows[next - 1]);
    }

    private void Add(float height, float row)
    {
        _heights[_count] = height;
        _rows[_count++] = row;
    }
}
