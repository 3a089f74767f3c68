/*
 * Plays single polls to a Keyboard: Press for keys, Write for letters, then EndPoll, which closes
 * the poll with the state of Control and Shift. Read spells the resulting strokes out as one
 * string.
 */
using Ostrel.Desktop;
using Ostrel.Hosting;
using Raylib_cs;

namespace Ostrel.Tests.Desktop;

public sealed class KeyboardTests
{
    private readonly Keyboard _keyboard = new();

    /// <summary>What is heard at once in a slow frame. In the keys "^" is Control, "&lt;" Backspace and "/" Enter, and so they are in what is seen.</summary>
    [Theory]
    [InlineData("OK/", "ok", "ok/")]
    [InlineData("OK<<<", "ok", "ok<<<")]
    [InlineData("/", "日本", "日本/")]
    [InlineData("<B", "aab", "aa<b")]
    [InlineData("A^V", "a", "a^V")]
    [InlineData("^AOK", "ok", "^Aok")]
    [InlineData("", "e\u0301", "e\u0301")]
    public void KeysAndLettersHaveOneOrder(string keys, string letters, string seen)
    {
        // Keys and letters arrive as separate lists, so their common order has to be worked out.
        // With "<B" and "aab", the b belongs to key B, the two a's have no key and come first, and
        // Backspace stays before its B: "aa<b".
        Hear(keys, letters);
        Assert.Equal(seen, Read());
    }

    /// <summary>Control was down when the poll began. Who writes a letter has let go of it since.</summary>
    [Theory]
    [InlineData("V", "", "^V")]
    [InlineData("V", "v", "v")]
    [InlineData("AOK", "ok", "^Aok")]
    public void ACommandIsOneThoughControlIsUpAgain(string keys, string letters, string seen)
    {
        // A written letter outweighs Control: V with "v" is typing, V alone a command.
        Hear(keys, letters, hasControl: true);
        Assert.Equal(seen, Read());
    }

    [Fact]
    public void AHeldLetterTakesNoOtherKeysPlace()
    {
        // The b stands for a held key that repeats while another is pressed. It must not be booked
        // to that key.
        foreach (var key in KeyMap.All)
        {
            _keyboard.Press(key);
            _keyboard.Write('b');
            if (LetterKeys.CanWrite(key))
            {
                _keyboard.Write(char.ToLowerInvariant((char)key));
            }

            _keyboard.EndPoll(hasControl: false, hasShift: false);
        }

        Assert.All(KeyMap.All, key => Assert.Equal(key, _keyboard.Find(key)));
    }

    /// <summary>
    /// Keys must be given as capitals, because raylib numbers its letter keys by their ASCII codes.
    /// </summary>
    private void Hear(string keys, string letters, bool hasControl = false)
    {
        foreach (char key in keys)
        {
            _keyboard.Press(key switch
            {
                '^' => KeyboardKey.LeftControl,
                '<' => KeyboardKey.Backspace,
                '/' => KeyboardKey.Enter,
                _ => (KeyboardKey)key,
            });
        }

        foreach (char letter in letters)
        {
            _keyboard.Write(letter);
        }

        _keyboard.EndPoll(hasControl, hasShift: false);
    }

    /// <summary>
    /// Text has no key. Control itself, and a key that brings neither text nor a command, leave no
    /// trace.
    /// </summary>
    private string Read() => string.Concat(_keyboard.Strokes.All.ToArray().Select(static stroke => stroke.Key switch
    {
        null => stroke.Text,
        Key.Backspace => "<",
        Key.Enter => "/",
        { } key when stroke.WithControl && key != Key.Control => "^" + key,
        _ => "",
    }));
}
