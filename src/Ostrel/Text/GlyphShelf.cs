namespace Ostrel.Text;

/// <summary>
/// Finds places for small pictures on a page, in rows of like height, with a pixel between them. The very first
/// one lies in the left top corner.
/// </summary>
public sealed class GlyphShelf(int width, int height)
{
    private const int Gap = 1;

    private readonly List<Row> _rows = [];
    private int _bottom;

    /// <summary>False when the page is full for a picture of this size.</summary>
    public bool TryPlace(int pictureWidth, int pictureHeight, out int x, out int y)
    {
        int best = -1;
        for (int i = 0; i < _rows.Count; i++)
        {
            var row = _rows[i];
            if (row.Height >= pictureHeight && row.End + pictureWidth <= width && (best < 0 || row.Height < _rows[best].Height))
            {
                best = i;
            }
        }

        // A row that is much too high is only taken when there is no room for a new one.
        bool wastes = best < 0 || _rows[best].Height > pictureHeight + pictureHeight / 4 + 2;
        if (wastes && pictureWidth <= width && _bottom + pictureHeight <= height)
        {
            best = _rows.Count;
            _rows.Add(new Row(_bottom, pictureHeight, 0));
            _bottom += pictureHeight + Gap;
        }

        if (best < 0)
        {
            (x, y) = (0, 0);
            return false;
        }

        var found = _rows[best];
        (x, y) = (found.End, found.Top);
        _rows[best] = found with { End = found.End + pictureWidth + Gap };
        return true;
    }

    public void Clear()
    {
        _rows.Clear();
        _bottom = 0;
    }

    private readonly record struct Row(int Top, int Height, int End);
}
