using System.Numerics;
using Ostrel.Animation;
using Ostrel.Effects;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.Economy.Wallet;
using Velmora.Events.Activities;

namespace Velmora.Events.WinStreak;

/// <summary>
/// The steps of the win streak, and what each of them brings. What has changed since the player has seen them moves before his eyes. It is
/// opened with whether he comes from a level, and answers true when he wants to go on.
/// </summary>
public sealed class GameWinStreekLevePanelController : PopWindow<bool>, IEveryFrame
{
    /// <summary>A step is so many points of the bar's hundred.</summary>
    private const int Step = 30;

    /// <summary>Points a second while the bar drains. It fills the faster, the higher the step.</summary>
    private const float DrainSpeed = 180;
    private const float FillSpeed = 60;

    private const float TimeToSee = .5f;
    private const float GiftSize = 74;
    private const float Pale = .35f;

    private TimeLeft time = null!;
    private Image bar = null!;

    private static WinStreekMgr Streak => WinStreekMgr.Instance;

    public void EveryFrame()
    {
        if (time.ShowUntil(Streak.IsWinStreekActived() ? Streak.m_EndTime : DateTime.UnixEpoch))
        {
            Streak.DeActiveWinStreek();
        }
    }

    protected override void Initialize()
    {
        time = new TimeLeft(Node.Get<Label>("Time/TimeText"));
        bar = Node.Get<Image>("BarObj/Fill");
        Node.Get<Button>("PlayButton").Clicked.Add(() => CloseWith(true));
    }

    protected override void Show()
    {
        if (Data)
        {
            Node.Get<Label>("PlayButton/Text").Text = LocaleConfigManager.Instance.GetLocalizedString("&key.UI_GENERAL_BUTTON_Continue");
        }

        for (int level = 1; level <= WinStreekMgr.HighestLevel; level++)
        {
            ShowGifts(level);
        }

        int before = Streak.lastStreakLevel, now = Streak.CurrentWinStreekLevel();
        ShowSteps(before);
        bar.Fill = before * Step / 100f;
        if (now != before)
        {
            Streak.lastStreakLevel = now;
            Node.Get<Label>("BaseBoard/TitleText").Text = LocaleConfigManager.Instance.GetLocalizedString(
                now > before ? "&key.UI_EVENT_STREAK_Title" : "&key.UI_EVENT_STREAK_Lost_Title");
            StartRoutine(Move(before, now));
        }
    }

    /// <summary>The pieces that a level begins with, closer together when there are many.</summary>
    private void ShowGifts(int level)
    {
        var row = Node.Get<Row>($"Field/Gifts{level}");
        var gifts = Streak.sortBoosters(level);
        foreach (int goods in gifts)
        {
            var picture = new Scenode("Gift", row.Node).Add<Image>();
            (picture.Sprite, picture.KeepsShape, picture.IsTarget) = (MatchUI_Utils.GetGoodsIconSpriteByID(goods), true, false);
            picture.Rect.Size = new Vector2(GiftSize);
        }

        row.Spacing = new Vector2(gifts.Count < 2 ? 0 : MathF.Min((row.Rect.Width - GiftSize) / (gifts.Count - 1) - GiftSize, -8), 0);
    }

    /// <summary>Only the last one brings something.</summary>
    private void ShowSteps(int reached)
    {
        for (int level = 1; level <= WinStreekMgr.HighestLevel; level++)
        {
            var step = Node.Get<Image>($"Level{level}");
            step.Alpha = level == reached ? 1 : 0;
            step.Node.Get<Image>("Rosette").Alpha = level <= reached ? 1 : Pale;
        }
    }

    private IEnumerator<Wait> Move(int before, int now)
    {
        yield return Wait.Seconds(TimeToSee);
        bool rises = now > before;
        TessalyCommon.Instance.m_Music.PlaySound(rises ? TessalyCommonConst.StreakGrows_Sound_ID : TessalyCommonConst.StreakLost_Sound_ID);
        float seconds = Math.Abs(now - before) * Step / (rises ? FillSpeed * now : DrainSpeed);
        yield return Wait.For(Tweens.Start(bar.Node, "fill", seconds, share => bar.Fill = (before + (now - before) * share) * Step / 100, Eases.Linear));
        ShowSteps(now);
        if (rises)
        {
            var rosette = Node.Find($"Level{now}/Rosette");
            Node.Get<EffectField>("Effects").Play("step-reached", new Cue(rosette.Transform.Position));
            rosette.Transform.LocalScale = new Vector3(1.5f);
            rosette.Transform.ScaleTo(1, .4f, Eases.BackOut);
        }
    }
}
