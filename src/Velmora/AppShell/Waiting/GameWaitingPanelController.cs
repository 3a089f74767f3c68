using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.Timing;
using Ostrel.UI;

namespace Velmora.AppShell.Waiting;

/// <summary>The busy overlay: a veil over everything, and the sign that turns.</summary>
public sealed class GameWaitingPanelController : StageletBehaviour, IUiElement, IEveryFrame
{
    private const float DegreesASecond = -200;

    /// <summary>Who waits longer than these seconds has been forgotten.</summary>
    private const float TimeOut = 180;

    private const float FadeTime = .15f;

    private UiGroup group = null!;
    private bool isShown;
    private double signTime;
    private float Tick;

    public Scenode Spinner { get; set; } = null!;

    /// <summary>Covers the screen anew; a sign that is seen already stays.</summary>
    public void Show(float delay)
    {
        Node.SetActive(true);
        Tick = 0;
        double time = Clock.RealNow + delay;
        signTime = isShown ? Math.Min(signTime, time) : time;
        isShown = group.TakesTouches = true;
    }

    /// <summary>The player can go on at once; what is seen fades.</summary>
    public void Hide() => isShown = group.TakesTouches = false;

    public void EveryFrame()
    {
        bool isSeen = isShown && Clock.RealNow >= signTime;
        group.Opacity += (isSeen ? 1 : -1) * Clock.UnscaledStep / FadeTime;
        Spinner.Transform.LocalAngle += DegreesASecond * Clock.Step;
        if (!isShown)
        {
            Node.SetActive(group.Opacity > 0);
            return;
        }

        Tick += Clock.RealStep;
        if (Tick >= TimeOut)
        {
            Log.Warning("The game has waited too long and lets the player go on.");
            WaitingManager.Instance.CloseWindow(closeImmediate: true);
        }
    }

    protected override void OnCreate()
    {
        group = Node.GetOrAdd<UiGroup>();
        group.Opacity = 0;
    }
}
