using Ostrel.Desktop;
using Raylib_cs;

namespace Ostrel.Tests.Desktop;

public sealed class LetterKeysTests
{
    /// <summary>On French keyboards A and Q have changed places; the player has typed one of them, or neither yet.</summary>
    [Theory]
    [InlineData("", KeyboardKey.A)]
    [InlineData("a", KeyboardKey.Q)]
    [InlineData("Q", KeyboardKey.Q)]
    [InlineData("é2", KeyboardKey.A)]
    public void CommandsFollowTheLettersOfTheKeyboard(string typed, KeyboardKey selectsAll)
    {
        var keys = new LetterKeys();
        foreach (char letter in typed)
        {
            keys.Learn(letter switch { 'a' => KeyboardKey.Q, 'Q' => KeyboardKey.A, _ => KeyboardKey.Two }, letter);
        }

        Assert.Equal(selectsAll, keys.Find(KeyboardKey.A));
        Assert.Equal(KeyboardKey.C, keys.Find(KeyboardKey.C));
        Assert.Equal(KeyboardKey.Enter, keys.Find(KeyboardKey.Enter));
    }
}
