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

    private bool isShown;
    private double signTime;
    private float Tick;

    public Image bg { get; set; } = null!;

    /// <summary>The box with the sign.</summary>
    public Scenode Sign { get; set; } = null!;

    public Scenode Spinner { get; set; } = null!;

    /// <summary>Covers the screen anew; a sign that is seen already stays.</summary>
    public void Show(float delay)
    {
        Tick = 0;
        double time = Clock.UnscaledNow + delay;
        signTime = isShown ? Math.Min(signTime, time) : time;
        Node.SetActive(true);
        isShown = true;
        Refresh();
    }

    public void EveryFrame()
    {
        Refresh();
        Spinner.Transform.LocalAngle += DegreesASecond * Clock.Step;
        Tick += Clock.Step;
        if (Tick >= TimeOut)
        {
            Log.Warning("The game has waited too long and lets the player go on.");
            WaitingManager.Instance.CloseWindow(closeImmediate: true);
        }
    }

    protected override void OnDisable() => isShown = false;

    private void Refresh()
    {
        bool isSeen = Clock.UnscaledNow >= signTime;
        Sign.SetActive(isSeen);
        bg.Alpha = isSeen ? .45f : 0;
    }
}
