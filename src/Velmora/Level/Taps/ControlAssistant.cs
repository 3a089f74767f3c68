using System.Numerics;
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Input;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Timing;
using Velmora.Board.Cells;
using Velmora.Board.Play;
using Velmora.ClientCore.Singletons;
using Velmora.ClientCore.Timing;
using Velmora.Level.Guide;
using Velmora.Level.Rules;
using Velmora.Level.Session;

namespace Velmora.Level.Taps;

/// <summary>Turns what the player points at into taps on cells.</summary>
public sealed class ControlAssistant : StageletBehaviourAssistant<ControlAssistant>
{
    /// <summary>Seconds that play must have gone on before taps count: a press that closes a window must not reach the board.</summary>
    private const float Patience = .2f;

    private const float AutopilotPeriod = 1.5f;

    /// <summary>Shows the board.</summary>
    public Camera? controlCamera;

    public Listeners<Slot> onClick { get; } = new();

    public ControlMode currentMode { get; private set; }

    public void ChangeMode(ControlMode mode) => currentMode = mode;

    public ControlMode GetMode() => currentMode;

    public static bool IsControl() => Clock.Scale != 0 && SessionInfo.current is { isPlaying: true };

    /// <summary>Whether the press that begins now belongs to something before the board.</summary>
    public static bool IsOverUI() => Pointer.WentDown && Pointer.IsTaken;

    /// <summary>Passes the pointer on, in every frame of a level.</summary>
    public IEnumerator<Wait> ControlRoutine(LevelRule rule)
    {
        while (true)
        {
            yield return Wait.For(new WaitWithDelay(IsControl, Patience));
            while (IsControl())
            {
                if (currentMode == ControlMode.Autopilot)
                {
                    yield return Wait.Seconds(AutopilotPeriod);
                    PlayAlone(rule);
                }
                else if (currentMode == ControlMode.Click)
                {
                    ClickControl();
                }
                else
                {
                    rule.Control(Pointer.WentDown, Pointer.IsDown, IsOverUI(), Pointer.IsDown ? getPoint() : Vector2.Zero);
                }

                yield return Wait.Frame;
            }
        }
    }

    /// <summary>The cell under the pointer, unless something lies before it.</summary>
    [Living]
    public Slot? GetSlotFromTouch() => Pointer.IsTaken ? null : GetSlot(getPoint());

    /// <summary>The cell under a point of the board.</summary>
    [Living]
    public static Slot? GetSlot(Vector2 point)
    {
        if (FieldAssistant.main.sceneFolder is not { } field)
        {
            return null;
        }

        var place = field.Transform.ToLocal(new Vector3(point, 0)) / Project.main.slot_offset;
        return Slot.HasSlot((int)MathF.Floor(place.X), (int)MathF.Floor(place.Y));
    }

    private static void PlayAlone(LevelRule rule)
    {
        try
        {
            rule.Control();
        }
        catch (InvalidOperationException error)
        {
            Log.Warning(error.Message);
        }
    }

    private Vector2 getPoint()
    {
        if (!controlCamera.IsAlive())
        {
            return Vector2.Zero;
        }

        var point = controlCamera.ToWorld(Pointer.Position);
        return new Vector2(point.X, point.Y);
    }

    private void ClickControl()
    {
        if (Pointer.WentDown && !IsOverUI() && GetSlot(getPoint()) is { } slot && GuideManager.Instance.CanInteractive(slot.position))
        {
            onClick.Call(slot);
        }
    }
}
