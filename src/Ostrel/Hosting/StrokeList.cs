using System.Runtime.InteropServices;

namespace Ostrel.Hosting;

/// <summary>What was done at the keyboard in one frame, in its order.</summary>
public sealed class StrokeList
{
    private readonly List<Stroke> _strokes = [];

    public ReadOnlySpan<Stroke> All => CollectionsMarshal.AsSpan(_strokes);

    public void Press(Key key, bool withControl, bool withShift) => _strokes.Add(new Stroke(key, WithControl: withControl, WithShift: withShift));

    /// <summary>What is written without another key in between stays together, such as a letter and its accent.</summary>
    public void Write(string text)
    {
        if (_strokes is [.., { Key: null } last])
        {
            _strokes[^1] = last with { Text = last.Text + text };
        }
        else
        {
            _strokes.Add(new Stroke(null, text));
        }
    }

    public bool Has(Key key)
    {
        foreach (var stroke in All)
        {
            if (stroke.Key == key)
            {
                return true;
            }
        }

        return false;
    }

    public void Clear() => _strokes.Clear();
}
