using System.Globalization;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.ClientCore.Utilities;

namespace Velmora.Economy.Lives;

/// <summary>The player's lives and the time to the next one; while they are unlimited, how long that lasts.</summary>
public sealed class LifeSlot : StageletBehaviour, IUiElement, IEveryFrame
{
    private (int Lives, int InfiniteSeconds)? held;
    private (int Lives, int Seconds, bool IsInfinite)? drawn;

    public Label? CountText { get; set; }

    public Label? TimeText { get; set; }

    /// <summary>Takes the number's place while lives are unlimited.</summary>
    public Scenode? InfiniteImage { get; set; }

    /// <summary>Keeps to an amount, such as the one before a gift that is still on its way.</summary>
    public void Show(int lives, int infiniteSeconds)
    {
        held = (lives, infiniteSeconds);
        EveryFrame();
    }

    /// <summary>From now on it shows what the player has.</summary>
    public void ShowPresent() => held = null;

    public void EveryFrame()
    {
        var manager = MLifeManager.Instance;
        bool isInfinite = held?.InfiniteSeconds > 0 || (held == null && manager.InfiniteLife());
        int lives = held?.Lives ?? manager.ShownLives;
        int seconds = isInfinite ? held?.InfiniteSeconds ?? manager.RemainInfiniteSecond
            : lives < MLife.LifeMaxCount ? manager.RemainRecoverSecond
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
