using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Input;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.AppShell.BackKey;
using Velmora.AppShell.Services;
using Velmora.Decoration.Rooms;

namespace Velmora.Decoration.Story;

/// <summary>The plan of the finished room unrolls over the room itself, line on line. A tap or the back key asks for its end.</summary>
public sealed class BluePrint : StageletBehaviour, IUiElement, IPressHandler, IClickHandler, IAfterUpdates
{
    private const float Seconds = 1;
    private const float RollHeight = 64;

    /// <summary>In a wide window the room fills its height, so that the rolls have to be thin, and the paper ends at them.</summary>
    private const float WideRollHeight = 48;

    private Scenode sheet = null!;
    private Scenode roll = null!;
    private Scenode rod = null!;
    private float shown;

    /// <summary>Whether the player has seen enough.</summary>
    [RuntimeOnly]
    public bool IsDismissed { get; private set; }

    /// <summary>Shows a plan. Before all of it is seen, nobody has seen enough.</summary>
    public IEnumerator<Wait> Unroll(Sprite? plan)
    {
        Node.SetActive(true);
        sheet.Get<Image>("Plan").Sprite = plan;
        shown = 0;
        yield return Wait.For(Roll(1));
        IsDismissed = false;
    }

    public IEnumerator<Wait> RollUp()
    {
        yield return Wait.For(Roll(0));
        Hide();
    }

    public void Hide() => Node.SetActive(false);

    public void OnPress(PointerInfo pointer)
    {
    }

    public void OnRelease(PointerInfo pointer)
    {
    }

    public void OnClick(PointerInfo pointer) => IsDismissed = true;

    /// <summary>Follows the room, also when the window changes its shape.</summary>
    public void AfterUpdates()
    {
        var frame = RoomFrames.Fit(Rect.Size);
        var plan = sheet.Get<Image>("Plan");
        var size = (plan.Sprite?.Size ?? Vector2.Zero) * frame.Scale;
        float rollHeight = UiCanvas.IsWide(Rect.Size) ? WideRollHeight : RollHeight;
        float edge = (Rect.Height - rollHeight) / 2;
        float top = MathF.Min(frame.Centre.Y + size.Y / 2, edge), bottom = MathF.Max(frame.Centre.Y - size.Y / 2, -edge);
        float length = (top - bottom) * shown;
        sheet.Rect.SizeDelta = new Vector2(size.X, length);
        sheet.Rect.AnchoredPosition = new Vector2(frame.Centre.X, top);
        plan.Rect.SizeDelta = size;
        plan.Rect.AnchoredPosition = new Vector2(0, frame.Centre.Y + size.Y / 2 - top);
        rod.Rect.SizeDelta = roll.Rect.SizeDelta = new Vector2(size.X + 40, rollHeight);
        rod.Rect.AnchoredPosition = sheet.Rect.AnchoredPosition;
        roll.Rect.AnchoredPosition = sheet.Rect.AnchoredPosition - new Vector2(0, length);
    }

    protected override void OnCreate()
    {
        sheet = Node.Find("Sheet");
        roll = Node.Find("Roll");
        rod = Node.Find("Rod");
        AfterUpdates();
    }

    protected override void OnEnable() => BackEventManager.Subscribe(Dismiss, 1, nameof(BluePrint));

    protected override void OnDisable() => BackEventManager.UnSubscribe(Dismiss, 1);

    private bool Dismiss() => IsDismissed = true;

    private Tween Roll(float end)
    {
        TessalyCommon.Instance.m_Music.PlaySound(TessalyCommonConst.BluePrint_Sound_ID);
        float start = shown;
        return Tweens.Start(Node, "shown", Seconds * MathF.Abs(end - start), share => shown = start + (end - start) * share, Eases.SineInOut);
    }
}
