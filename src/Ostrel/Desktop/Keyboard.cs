using System.Text;
using Ostrel.Hosting;
using Raylib_cs;

namespace Ostrel.Desktop;

/// <summary>
/// Puts keys and letters into one order. Raylib keeps them apart, each kind in its own order, and both only until it is asked again:
/// what has happened since the last time is a poll.
/// </summary>
internal sealed class Keyboard
{
    private readonly List<KeyboardKey> _pressed = [];
    private readonly List<int> _written = [];
    private readonly LetterKeys _letters = new();

    /// <summary>What the frame gets to see.</summary>
    public StrokeList Strokes { get; } = new();

    /// <summary>Where a key is on this keyboard.</summary>
    public KeyboardKey Find(KeyboardKey key) => _letters.Find(key);

    /// <summary>A key of this poll. Those that repeat come first: a new one ends that.</summary>
    public void Press(KeyboardKey key) => _pressed.Add(key);

    /// <summary>A character of this poll.</summary>
    public void Write(int character) => _written.Add(character);

    /// <summary>Ends a poll.</summary>
    /// <param name="hasControl">Whether Control was down when it began.</param>
    /// <param name="hasShift">The same for Shift.</param>
    public void EndPoll(bool hasControl, bool hasShift)
    {
        if (_pressed is [var only] && _written is [var letter])
        {
            _letters.Learn(only, letter);
        }

        // Held keys write without being pressed again, and input methods without any key.
        int next = 0, silent = _pressed.Count(LetterKeys.CanWrite) - _written.Count;
        for (; next < -silent; next++)
        {
            AddLetter(_written[next]);
        }

        foreach (var pressed in _pressed)
        {
            // Together with Control no key writes anything. What comes next may do so, if Control is up by then.
            bool canWrite = LetterKeys.CanWrite(pressed), isCommand = canWrite && hasControl && silent > 0;
            silent -= isCommand ? 1 : 0;
            bool writes = canWrite && !isCommand && next < _written.Count;
            if (TryFindMeaning(pressed) is { } key)
            {
                hasControl |= key == Key.Control;
                hasShift |= key == Key.Shift;
                Strokes.Press(key, hasControl && !writes, hasShift);
            }

            if (writes)
            {
                AddLetter(_written[next++]);
            }
        }

        _pressed.Clear();
        _written.Clear();
    }

    /// <summary>What a key of the keyboard is for the game.</summary>
    private Key? TryFindMeaning(KeyboardKey pressed)
    {
        foreach (var key in Enum.GetValues<Key>())
        {
            foreach (var one in KeyMap.Get(key))
            {
                if (Find(one) == pressed)
                {
                    return key;
                }
            }
        }

        return null;
    }

    private void AddLetter(int character)
    {
        if (Rune.TryCreate(character, out var rune))
        {
            Strokes.Write(rune.ToString());
        }
    }
}
