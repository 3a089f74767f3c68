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
    private static readonly Vector2 PaperSize = new(750, PictureHeight);
    private const float PictureHeight = 1000;

    private Scenode sheet = null!;
    private Scenode roll = null!;
    private Scenode rod = null!;
    private float shown;

    /// <summary>Whether the player has seen enough.</summary>
    [RuntimeOnly]
    public bool IsDismissed { get; private set; }

    /// <summary>Shows a plan. The steps are over when all of it is seen, or earlier if the player wants that.</summary>
    public IEnumerator<Wait> Unroll(Sprite? plan)
    {
        Node.SetActive(true);
        sheet.Get<Image>("Plan").Sprite = plan;
        IsDismissed = false;
        shown = 0;
        var motion = Roll(1);
        yield return Wait.Until(() => IsDismissed || !motion.IsRunning);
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
        var size = PaperSize * frame.Scale;
        sheet.Rect.SizeDelta = size with { Y = size.Y * shown };
        sheet.Rect.AnchoredPosition = frame.Centre + new Vector2(0, size.Y / 2);
        sheet.Find("Plan").Rect.SizeDelta = size;
        rod.Rect.SizeDelta = roll.Rect.SizeDelta = new Vector2(size.X + 40, 64);
        rod.Rect.AnchoredPosition = sheet.Rect.AnchoredPosition;
        roll.Rect.AnchoredPosition = rod.Rect.AnchoredPosition - new Vector2(0, size.Y * shown);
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
