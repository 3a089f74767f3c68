using Raylib_cs;

namespace Ostrel.Desktop;

/// <summary>
/// Knows which keys write the letters of commands such as "select all". Raylib names keys by their place on an American
/// keyboard; what the player types tells where the letters are on his.
/// </summary>
internal sealed class LetterKeys
{
    private readonly Dictionary<KeyboardKey, KeyboardKey> _keys = [];

    /// <summary>Whether a key writes characters, rather than doing something.</summary>
    public static bool CanWrite(KeyboardKey key) =>
        key is < KeyboardKey.Escape or (>= KeyboardKey.Kp0 and < KeyboardKey.KpEnter) or KeyboardKey.KpEqual;

    /// <summary>The key that writes a letter. Other keys are themselves.</summary>
    public KeyboardKey Find(KeyboardKey letter) => _keys.GetValueOrDefault(letter, letter);

    public void Learn(KeyboardKey key, int character)
    {
        if (key is > KeyboardKey.Space and < KeyboardKey.Escape && character is (>= 'a' and <= 'z') or (>= 'A' and <= 'Z'))
        {
            var letter = (KeyboardKey)(character & ~('a' - 'A'));
            _keys[letter] = key;

            // Where two letters have changed places, knowing one tells of the other.
            _keys.TryAdd(key, letter);
        }
    }
}
