using System.Numerics;
using Ostrel.Hosting;

namespace Ostrel.Windowless;

/// <summary>A window that nobody sees. A test holds the mouse and the keys.</summary>
public sealed class ScriptedWindow : IWindow
{
    private readonly StrokeList _strokes = new();

    public int Width { get; set; } = 750;

    public int Height { get; set; } = 1334;

    public bool IsMinimised { get; set; }

    public bool HasFocus { get; set; } = true;

    public Vector2 Pointer { get; set; }

    public bool HasPointer { get; set; } = true;

    public bool IsPointerDown { get; set; }

    public float Wheel { get; set; }

    public string Clipboard { get; set; } = "";

    public ReadOnlySpan<Stroke> Strokes => _strokes.All;

    public PointerShape PointerShape { get; private set; }

    /// <summary>Keys that are held, such as Control.</summary>
    public HashSet<Key> Held { get; } = [];

    /// <summary>Whether the player has a browser.</summary>
    public bool OpensAddresses { get; set; } = true;

    /// <summary>Addresses that the game opened.</summary>
    public List<string> OpenedAddresses { get; } = [];

    /// <summary>A key that goes down in the next frame.</summary>
    public void Press(Key key) => _strokes.Press(key, Held.Contains(Key.Control), Held.Contains(Key.Shift));

    /// <summary>Text that arrives in the next frame.</summary>
    public void Type(string text) => _strokes.Write(text);

    public bool IsDown(Key key) => Held.Contains(key) || WasPressed(key);

    public bool WasPressed(Key key) => _strokes.Has(key);

    public void SetPointerShape(PointerShape shape) => PointerShape = shape;

    public bool OpenAddress(string address)
    {
        if (OpensAddresses)
        {
            OpenedAddresses.Add(address);
        }

        return OpensAddresses;
    }

    /// <summary>Forgets what belongs to one frame only.</summary>
    public void EndFrame()
    {
        _strokes.Clear();
        Wheel = 0;
    }
}
