using Ostrel.Hosting;
using Raylib_cs;

namespace Ostrel.Desktop;

/// <summary>Which keys of the keyboard stand for a key of the game.</summary>
internal static class KeyMap
{
    private static readonly KeyboardKey[][] Keys = [.. Enum.GetValues<Key>().Select(Find)];

    /// <summary>All keys that the game knows; they repeat while they are held.</summary>
    public static readonly KeyboardKey[] All = [.. Keys.SelectMany(keys => keys)];

    public static ReadOnlySpan<KeyboardKey> Get(Key key) => Keys[(int)key];

    private static KeyboardKey[] Find(Key key) => key switch
    {
        Key.Enter => [KeyboardKey.Enter, KeyboardKey.KpEnter],
        Key.Shift => [KeyboardKey.LeftShift, KeyboardKey.RightShift],
        Key.Control when OperatingSystem.IsMacOS() => [KeyboardKey.LeftSuper, KeyboardKey.RightSuper],
        Key.Control => [KeyboardKey.LeftControl, KeyboardKey.RightControl],
        _ => [Enum.Parse<KeyboardKey>(key.ToString())],
    };
}
