using System.Numerics;

namespace Ostrel.Hosting;

/// <summary>The window and what the player does with it. Positions are pixels from the lower left corner.</summary>
public interface IWindow
{
    int Width { get; }

    int Height { get; }

    bool IsMinimised { get; }

    bool HasFocus { get; }

    Vector2 Pointer { get; }

    /// <summary>Whether the pointer is above the window; beside it, it stays where it left.</summary>
    bool HasPointer { get; }

    /// <summary>Whether the primary button is held.</summary>
    bool IsPointerDown { get; }

    /// <summary>Notches since the last frame, up is positive.</summary>
    float Wheel { get; }

    string Clipboard { get; set; }

    bool IsDown(Key key);

    /// <summary>Whether the key went down, or repeats, since the last frame.</summary>
    bool WasPressed(Key key);

    /// <summary>Everything done at the keyboard since the last frame, in its order.</summary>
    ReadOnlySpan<Stroke> Strokes { get; }

    void SetPointerShape(PointerShape shape);

    /// <summary>Opens a web page, a store page or a folder outside the game.</summary>
    /// <returns>Whether the system has a program for it.</returns>
    bool OpenAddress(string address);
}
