namespace Ostrel.Hosting;

/// <summary>The keys that the game asks for.</summary>
public enum Key
{
    Escape,
    Enter,
    Tab,
    Space,
    Backspace,
    Delete,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    PageUp,
    PageDown,
    Shift,
    Control,
    A,
    C,
    V,
    X,
    Z,
    F5,
    F12,
}
