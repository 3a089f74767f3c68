using System.Numerics;
using Ostrel.Hosting;
using Ostrel.Input;
using Ostrel.Timing;

namespace Velmora.Spare;

/// <summary>The mouse's first button or the first finger, whichever there is, as number 0; others don't count. A press can be faked.</summary>
public static class InputUtils
{
    private static readonly PerGame<(int Frame, Vector2 Place)> Fake = new(static () => (-1, default));

    /// <summary>Whether code asks in the frame of a faked press.</summary>
    private static bool IsFaked => Fake.Value.Frame == Clock.FrameCount;

    public static bool OnPressed(int index) => IsFaked || (index == 0 && Pointer.WentDown);

    public static bool OnHeld(int index) => index == 0 && Pointer.IsDown;

    public static bool OnReleased(int index) => index == 0 && Pointer.WentUp;

    /// <summary>Pixels from the lower left corner of the window.</summary>
    public static Vector2 GetTouchPosition(int index) => IsFaked ? Fake.Value.Place : index == 0 ? Pointer.Position : default;

    /// <summary>By how much it has moved since the last frame while it is held.</summary>
    public static Vector2 GetTouchDeltaPosition(int index) => OnHeld(index) ? Pointer.Delta : default;

    /// <summary>For the rest of this frame everybody who asks here finds a press at that place.</summary>
    public static void SetFakeOnPress(Vector3 pos) => Fake.Value = (Clock.FrameCount, new Vector2(pos.X, pos.Y));
}
