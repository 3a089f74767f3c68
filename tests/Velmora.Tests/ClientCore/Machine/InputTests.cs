/*
 * Checks presses and movements of the pointer as InputUtils reports them, frame by frame. Changes
 * to the window's pointer are followed by a frame before they are read, while a faked press counts
 * at once.
 */
using System.Numerics;
using Ostrel.Input;
using Ostrel.Windowless;
using Velmora.Spare;

namespace Velmora.Tests.ClientCore.Machine;

public sealed class InputTests : IDisposable
{
    private readonly WindowlessGame game = new();

    public void Dispose() => game.Dispose();

    [Fact]
    public void AFakedPressLastsForItsFrame()
    {
        _ = Pointer.Position;
        game.Frame();
        Assert.False(InputUtils.OnPressed(0));

        InputUtils.SetFakeOnPress(new Vector3(30, 40, 0));
        // A fake sets the press and its place, but nothing is held.
        Assert.Equal((true, false, new Vector2(30, 40)), (InputUtils.OnPressed(0), InputUtils.OnHeld(0), InputUtils.GetTouchPosition(0)));
        game.Frame();
        Assert.False(InputUtils.OnPressed(0));
    }

    [Fact]
    public void APressMovesOnlyWhileItIsHeld()
    {
        _ = Pointer.Position;
        var window = game.Host.Window;
        window.Pointer = new Vector2(100, 100);
        game.Frame();
        window.IsPointerDown = true;
        game.Frame();
        // The frame of the press has no movement yet; that starts with the next one.
        Assert.Equal((true, true, Vector2.Zero), (InputUtils.OnPressed(0), InputUtils.OnHeld(0), InputUtils.GetTouchDeltaPosition(0)));

        window.Pointer += new Vector2(7, -2);
        game.Frame();
        Assert.Equal((false, new Vector2(7, -2), false), (InputUtils.OnPressed(0), InputUtils.GetTouchDeltaPosition(0), InputUtils.OnPressed(1)));

        window.IsPointerDown = false;
        // The pointer jumps from (107, 98) to (0, 0), yet no movement may be reported once the
        // button is up.
        window.Pointer = default;
        game.Frame();
        Assert.Equal((true, false, Vector2.Zero), (InputUtils.OnReleased(0), InputUtils.OnHeld(0), InputUtils.GetTouchDeltaPosition(0)));
    }
}
