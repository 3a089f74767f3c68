using System.Numerics;
using Ostrel.Hosting;
using Raylib_cs;

namespace Ostrel.Desktop;

/// <summary>The player's window. What he does is collected until the next frame, so that short clicks aren't lost.</summary>
internal sealed class RaylibWindow : IWindow
{
    private static readonly Vector2 DesignSize = new(750, 1334);

    /// <summary>What the title bar and the system's own bars may need, on a screen of usual density.</summary>
    private const int RoomForBars = 100;

    private const double TimeToLetGo = .5;

    /// <summary>Raylib's numbers for what it can be told of a button.</summary>
    private const uint MouseDown = 6;
    private const uint FingerUp = 14;

    private readonly Keyboard _keyboard = new();
    private readonly AwayWatch _away = new();
    private readonly PressQueue _presses = new();
    private Vector2 _pointer;
    private Vector2 _size;
    private double _resizeTime = double.NegativeInfinity;
    private PointerShape _shape;

    /// <param name="title">What stands above it.</param>
    /// <param name="refused">Hears why there is no window, before the program ends.</param>
    /// <param name="size">In pixels, on a screen of usual density; null for the size of the game.</param>
    public RaylibWindow(string title, Action<string> refused, Vector2? size = null)
    {
        var flags = ConfigFlags.ResizableWindow | ConfigFlags.VSyncHint | ConfigFlags.AlwaysRunWindow | ConfigFlags.HiddenWindow;

        // Elsewhere a window is measured in real pixels anyway.
        Raylib.SetConfigFlags(OperatingSystem.IsMacOS() ? flags | ConfigFlags.HighDpiWindow : flags);
        DriverCache.DoWithoutOnFullDisk();
        RaylibLog.OpenWindow((int)DesignSize.X, (int)DesignSize.Y, title, refused);
        DriverCache.FillHoles();
        Raylib.SetExitKey(KeyboardKey.Null);
        WindowIcon.Set();
        Place(size ?? DesignSize);

        MarkButton();

        // Pictures are still as large as the window was at first, until one has been handed over.
        Poll();
        Raylib.SwapScreenBuffer();
    }

    public int Width => Raylib.GetRenderWidth();

    public int Height => Raylib.GetRenderHeight();

    public bool IsMinimised => Raylib.IsWindowMinimized();

    public bool HasFocus => Raylib.IsWindowFocused();

    /// <summary>Whether the player has asked the window to close.</summary>
    public bool IsClosing { get; private set; }

    public bool IsAway => _away.IsAway(IsMinimised, HasFocus);

    public Vector2 Pointer => _presses.Place ?? _pointer;

    public bool HasPointer => Raylib.IsCursorOnScreen();

    public bool IsPointerDown => _presses.IsDown;

    public float Wheel { get; private set; }

    public ReadOnlySpan<Stroke> Strokes => _keyboard.Strokes.All;

    public string Clipboard
    {
        get => Raylib.GetClipboardText_() ?? ""; // It is null when no text lies there.
        set => Raylib.SetClipboardText(value);
    }

    public bool IsDown(Key key) => IsHeld(key) || WasPressed(key);

    public bool WasPressed(Key key) => _keyboard.Strokes.Has(key);

    public void SetPointerShape(PointerShape shape)
    {
        if (_shape != shape)
        {
            _shape = shape;
            Raylib.SetMouseCursor(shape switch
            {
                PointerShape.Hand => MouseCursor.PointingHand,
                PointerShape.Text => MouseCursor.IBeam,
                _ => MouseCursor.Default,
            });
        }
    }

    public bool OpenAddress(string address)
    {
        if (!Addresses.TryOpen(address))
        {
            return false;
        }

        _away.NoteOpened();
        return true;
    }

    /// <summary>Until then nobody sees the window: it is called when the first picture is drawn.</summary>
    public static void Show() => Raylib.ClearWindowState(ConfigFlags.HiddenWindow);

    public static void Hide() => Raylib.SetWindowState(ConfigFlags.HiddenWindow);

    /// <summary>Whether the player has the window before him. If not, the system is asked for it, which may take a while or refuse.</summary>
    public bool TryComeToFront()
    {
        if (IsMinimised)
        {
            Raylib.RestoreWindow();
        }
        else if (HasFocus)
        {
            return true;
        }

        Raylib.SetWindowFocused();
        return false;
    }

    /// <summary>Collects what has happened; may be called several times a frame.</summary>
    public void Poll()
    {
        var (hadControl, hadShift) = (IsHeld(Key.Control), IsHeld(Key.Shift));
        Raylib.PollInputEvents();
        IsClosing |= Raylib.WindowShouldClose();
        var size = new Vector2(Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        var place = Raylib.GetMousePosition() / Vector2.Max(size, Vector2.One);
        _pointer = new Vector2(place.X, 1 - place.Y) * new Vector2(Width, Height);

        if (size != _size)
        {
            (_size, _resizeTime) = (size, Raylib.GetTime());
        }

        ReadButton();
        Wheel += Raylib.GetMouseWheelMove();
        foreach (var key in KeyMap.All)
        {
            if (Raylib.IsKeyPressedRepeat(key))
            {
                _keyboard.Press(key);
            }
        }

        while (Raylib.GetKeyPressed() is > 0 and var key)
        {
            _keyboard.Press((KeyboardKey)key);
        }

        while (Raylib.GetCharPressed() is > 0 and var character)
        {
            _keyboard.Write(character);
        }

        _keyboard.EndPoll(hadControl, hadShift);
    }

    /// <summary>Forgets what the frame has seen.</summary>
    public void EndFrame()
    {
        _presses.EndFrame();
        Wheel = 0;
        _keyboard.Strokes.Clear();
    }

    /// <summary>In the middle of the screen; smaller in the same shape if the screen is.</summary>
    private static void Place(Vector2 size)
    {
        int monitor = Raylib.GetCurrentMonitor();
        var room = new Vector2(Raylib.GetMonitorWidth(monitor), Raylib.GetMonitorHeight(monitor));
        float density = OperatingSystem.IsMacOS() ? 1 : MathF.Max(Raylib.GetWindowScaleDPI().X, 1);
        var wished = size * density;
        size = wished * MathF.Min(MathF.Min(room.X / wished.X, (room.Y - RoomForBars * density) / wished.Y), 1);
        var corner = Raylib.GetMonitorPosition(monitor) + (room - size) / 2;
        Raylib.SetWindowMinSize((int)DesignSize.X / 3, (int)DesignSize.Y / 3);
        Raylib.SetWindowSize((int)size.X, (int)size.Y);
        Raylib.SetWindowPosition((int)corner.X, (int)corner.Y);
    }

    /// <summary>
    /// Raylib forgets a press that is over when it is asked. But it keeps the button twice, as that of a mouse and as a finger. Here the two are
    /// set to differ; they agree again as soon as the button has done something.
    /// </summary>
    private void ReadButton()
    {
        bool isDown = Raylib.IsMouseButtonDown(MouseButton.Left);
        if (isDown == Raylib.IsMouseButtonUp(MouseButton.Left))
        {
            return;
        }

        // Whoever enlarges the window by a double click on its title lets go of the button inside.
        if (isDown || _presses.IsHeld || Raylib.GetTime() - _resizeTime > TimeToLetGo)
        {
            _presses.Note(isDown, _pointer);
        }

        MarkButton();
    }

    private static void MarkButton()
    {
        Set(MouseDown);
        Set(FingerUp);

        static unsafe void Set(uint state)
        {
            var change = new AutomationEvent { Type = state };
            change.Params[0] = (int)MouseButton.Left;
            Raylib.PlayAutomationEvent(change);
        }
    }

    private bool IsHeld(Key key)
    {
        foreach (var one in KeyMap.Get(key))
        {
            if (Raylib.IsKeyDown(_keyboard.Find(one)))
            {
                return true;
            }
        }

        return false;
    }
}
