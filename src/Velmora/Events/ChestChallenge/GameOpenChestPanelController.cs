/*
 * Shows the three chests with their progress, opens those that are earned, or shows a countdown to
 * midnight when there is no task to play. Show picks one of the two from the window's data.
 * OpenChests takes chest after chest from GameTreasureMgr, which owns the progress and gives the
 * gifts, while BoxOpening runs the animation. Closing, playing and the change of day all ask
 * BoxOpening.TryHurry first, so a box that is being opened is hurried and the window stays.
 */
using System.Globalization;
using System.Numerics;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Timing;
using Ostrel.UI;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.GameEvents;
using Velmora.ClientCore.Timing;

namespace Velmora.Events.ChestChallenge;

/// <summary>
/// The task of the day: chests that the player has earned spring open, one after the other. It is opened with whether there is a
/// task, and answers true when he wants to play its next level.
/// </summary>
public sealed class GameOpenChestPanelController : PopWindow<bool>, IEveryFrame
{
    /// <summary>Where the counts have gone, the message takes their room.</summary>
    private const float MessageLift = 50;

    /// <summary>
    /// Fixed when the window is created: the countdown runs to the end of this day, and a different
    /// date on the local clock means that the day is over.
    /// </summary>
    private readonly DateTime today = Clock.LocalNow.Date;
    private Button play = null!;
    private Label time = null!;
    private long shownSeconds = -1;
    private BoxOpening opening = null!;

    private static GameTreasureMgr Task => GameTreasureMgr.Instance;

    /// <summary>On a new day there is something new to see, so the old window goes.</summary>
    public void EveryFrame()
    {
        // The date has to be checked first, because TryHurry also marks the player as in a hurry;
        // asked in every frame, it would cut each opening short. If a box is being opened at
        // midnight, the window goes in a later frame.
        if (Clock.LocalNow.Date != today && !opening.TryHurry())
        {
            CloseWindowWithinUIMgr(true);
            return;
        }

        long seconds = (long)(today.AddDays(1) - Clock.LocalNow).TotalSeconds;
        if (seconds != shownSeconds)
        {
            shownSeconds = seconds;
            time.Text = TimeSpanExtensions.GetTimeStringByHourMinSec(seconds);
        }
    }

    protected override void CloseButtonClick()
    {
        if (!opening.TryHurry())
        {
            base.CloseButtonClick();
        }
    }

    protected override void Initialize()
    {
        opening = new BoxOpening(this);
        play = Node.Get<Button>("PlayButton");
        time = Node.Get<Label>("ChestTime/Layout/Time/TimeText");
        play.Clicked.Add(PlayGameClick);
    }

    protected override void Show()
    {
        Task.HasNews = false;
        // Despite its name, true stands for having looked: GameTreasureMgr.OnEnd turns it to false
        // when a level of the task is won and a chest is ready.
        Task.m_TreasureInfo.isShowRedPoint = true;
        if (Data)
        {
            StartRoutine(OpenChests());
        }
        else
        {
            ShowWait();
        }
    }

    private void PlayGameClick()
    {
        if (!opening.TryHurry())
        {
            // The answer true makes showTreasurePanel's handler run Play, which leads into the
            // next level.
            CloseWith(true);
        }
    }

    private IEnumerator<Wait> OpenChests()
    {
        ShowTask();
        while (Task.GetReadyChest() is > 0 and var chest)
        {
            // Read before the chest is opened, since the last chest finishes the task and raises
            // this count; the report must name the round that the chest belonged to.
            int round = Task.m_TreasureInfo.treasureTaskCount;
            // OpenChest runs while the arguments are evaluated, so the player has the gift before
            // the box begins to move.
            yield return Wait.For(opening.Run(GetBox(chest), Task.OpenChest(chest)));
            Task.Report(OpsEventAction.ClaimReward, chest.ToString(CultureInfo.InvariantCulture), round: round);
            // Only the last chest closes the task. Progress and collected marks are then reset, so
            // another ShowTask would draw three closed chests with no wins.
            if (!Task.IsOpenTreasureTask())
            {
                EventManager.Fire(EventManagerType.ShowTreasureTimer, true);
                CloseWindowWithinUIMgr(true);
                yield break;
            }

            ShowTask();
        }
    }

    private PrizeBox GetBox(int chest) => Node.Get<PrizeBox>($"Chest0{chest}/BtnChest0{chest}");

    private void ShowTask()
    {
        int wins = Task.GetTreasureLevel();
        for (int chest = 1; chest <= GameTreasureMgr.ChestCount; chest++)
        {
            int needed = Task.GetNeededWins(chest);
            bool isCollected = Task.m_TreasureInfo.IsCollected(chest), isReady = !isCollected && wins >= needed;
            Node.Get<Image>($"Chest0{chest}").Alpha = isReady ? 1 : 0;
            if (isCollected)
            {
                GetBox(chest).ShowOpened();
            }
            else
            {
                GetBox(chest).ShowClosed(isReady);
            }

            var bar = Node.Find($"Amount0{chest}");
            // The cast keeps the fraction, so 3 wins of 5 fill .6 and not 0. In the text below the
            // wins stop at what is needed: 7 wins read 5/5.
            bar.Get<Image>("Fill").Fill = (float)wins / needed;
            bar.Get<Label>("KeyAmount").Text = string.Create(CultureInfo.CurrentCulture, $"{Math.Min(wins, needed)}/{needed}");
        }

        Node.Get<Label>("Level/LevelText").Text = LocaleConfigManager.Instance.GetLocalizedStringWithFormat("&key.UI_MATCH_HUD_Level", Task.TreasureLevelStr());
    }

    /// <summary>All chests of the day are open.</summary>
    private void ShowWait()
    {
        for (int chest = 1; chest <= GameTreasureMgr.ChestCount; chest++)
        {
            Node.Get<Image>($"Chest0{chest}").Alpha = 0;
            Node.Find($"Amount0{chest}").SetActive(false);
            GetBox(chest).ShowOpened();
        }

        var message = Node.Get<Label>("Message");
        message.Text = LocaleConfigManager.Instance.GetLocalizedString("&key.UI_BOX_CHALLENGE_Done_Msg");
        // Added to the place that the label has, so a second call on the same window would lift it
        // again.
        message.Rect.AnchoredPosition += new Vector2(0, MessageLift);
        Node.Find("Level").SetActive(false);
        Node.Find("ChestTime").SetActive(true);
        play.IsInteractable = false;
    }
}
