using System.Globalization;
using Ostrel.Scenes;
using Ostrel.Templates;
using Ostrel.UI;
using Velmora.ClientCore.Utilities;

namespace Velmora.Economy.Lives;

/// <summary>The player's lives and the time to the next one; while they are unlimited, how long that lasts.</summary>
public sealed class LifeSlot : StageletBehaviour, IUiElement, IEveryFrame
{
    private (int Lives, int Seconds, bool IsInfinite)? drawn;

    public Label? CountText { get; set; }

    public Label? TimeText { get; set; }

    /// <summary>Takes the number's place while lives are unlimited.</summary>
    public Scenode? InfiniteImage { get; set; }

    /// <summary>Shown instead of the lives that there are, as long as some are still on their way.</summary>
    [RuntimeOnly]
    public int? HeldLives { get; set; }

    /// <summary>The same for the time for which they are unlimited.</summary>
    [RuntimeOnly]
    public int? HeldInfiniteSeconds { get; set; }

    /// <summary>Everything has arrived: from now on it shows what the player has, and so do the others.</summary>
    public void ShowPresent()
    {
        (HeldLives, HeldInfiniteSeconds) = (null, null);
        MLifeManager.Instance.ShowPresent();
    }

    public void EveryFrame()
    {
        var shown = MLifeManager.Instance.Shown;
        bool isInfinite = HeldInfiniteSeconds is { } held ? held > 0 : HeldLives == null && shown.IsInfinite;
        int lives = HeldLives ?? shown.Lives;
        int seconds = isInfinite ? HeldInfiniteSeconds ?? shown.InfiniteSeconds
            : lives < MLife.LifeMaxCount ? shown.SecondsToNextLife
            : 0;
        if (drawn != (lives, seconds, isInfinite))
        {
            drawn = (lives, seconds, isInfinite);
            InfiniteImage!.SetActive(isInfinite);
            CountText!.Text = isInfinite ? "" : lives.ToString(CultureInfo.CurrentCulture);
            TimeText!.Text = seconds > 0 ? CommonUtil.SecondToTimeFormat(seconds) : "";
        }
    }

    protected override void OnEnable() => EveryFrame();
}
