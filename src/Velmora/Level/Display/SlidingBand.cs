using Ostrel.Animation;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Timing;
using Velmora.AppShell.Windows;

namespace Velmora.Level.Display;

/// <summary>A message across the whole screen that comes in from the left, stays for a moment and leaves to the right by itself.</summary>
public abstract class SlidingBand : PopWindow, IEveryFrame
{
    private const float SlideTime = .5f;

    /// <summary>After so long it is closed, whatever happened meanwhile.</summary>
    private const float TimeOut = 5;

    private bool finishShow;
    private float tick;

    /// <summary>Seconds to read it.</summary>
    protected abstract float ReadingTime { get; }

    /// <summary>Seconds that also he takes who is in a hurry.</summary>
    protected virtual float LeastReadingTime => 0;

    /// <summary>The player has seen enough.</summary>
    protected bool speedUp { get; set; }

    /// <summary>The back key goes no further while it shows.</summary>
    public override bool OnBack()
    {
        speedUp |= finishShow;
        return true;
    }

    public virtual void EveryFrame()
    {
        tick += Clock.Step;
        if (tick >= TimeOut)
        {
            CloseButtonClick();
        }
    }

    protected override void Initialize() => isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = false;

    protected override void Show() => StartRoutine(PassBy(Node.Find("content")));

    /// <summary>It begins to leave.</summary>
    protected virtual void OnLeave()
    {
    }

    private IEnumerator<Wait> PassBy(Scenode band)
    {
        float width = Rect.Width;
        band.Rect.AnchoredPosition -= new System.Numerics.Vector2(width, 0);
        yield return Wait.For(band.Rect.SlideTo(band.Rect.AnchoredPosition + new System.Numerics.Vector2(width, 0), SlideTime, Eases.CubicOut));
        finishShow = true;
        for (float time = 0; time < ReadingTime && !(speedUp && time >= LeastReadingTime); time += Clock.Step)
        {
            yield return Wait.Frame;
        }

        OnLeave();

        // The window may have become wider meanwhile.
        yield return Wait.For(band.Rect.SlideTo(band.Rect.AnchoredPosition + new System.Numerics.Vector2(Rect.Width, 0), SlideTime, Eases.CubicIn));
        CloseButtonClick();
    }
}
