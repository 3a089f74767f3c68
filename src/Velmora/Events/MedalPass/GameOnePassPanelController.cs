/*
 * Shows the player's medals as a bar with a box for each step and hands out the gift of the
 * highest step reached. Show settles things with OneTimePassMgr first, claiming the gift and
 * noting the medals as seen; then it draws the earlier state and starts Move, which only plays
 * what is already decided. EveryFrame runs beside this and takes away the restart button and its
 * question once the pass is over. A restart goes from AskToRestart through the dialog to Restart,
 * where OneTimePassMgr has the last word.
 */
using System.Globalization;
using System.Numerics;
using Ostrel.Animation;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.Economy.Wallet;
using Velmora.Events.Activities;
using Velmora.Events.ChestChallenge;

namespace Velmora.Events.MedalPass;

/// <summary>
/// The ladder of the medal pass. Medals that have come since the last time fly there, and the highest box that the player has reached
/// springs open.
/// </summary>
public sealed class GameOnePassPanelController : PopWindow, IEveryFrame
{
    private const int MedalRows = 4;
    /// <summary>
    /// Tries map to the rows 1001 to 1004; OneTimePassMgr.AddRewardCount puts the fourth and all
    /// later tries in the last one.
    /// </summary>
    private const int FirstMedalRow = 1001;

    /// <summary>The window is lower by this without its button.</summary>
    private const float ButtonHeight = 150;
    private const float TimeToShrink = .25f;

    private TimeLeft time = null!;
    private Image bar = null!;
    private Label cup = null!;
    private BoxOpening opening = null!;
    /// <summary>
    /// Kept so that the question can be closed from here when the pass ends or this window goes.
    /// </summary>
    private Showing? question;

    private static OneTimePassMgr Pass => OneTimePassMgr.Instance;

    public void EveryFrame()
    {
        // A pass that doesn't run gets an end long past. DisActive and HideRestart check their own
        // state first, so coming here again in later frames changes nothing.
        if (time.ShowUntil(Pass.isActiveStart() ? Pass.m_EndTime : DateTime.UnixEpoch))
        {
            Pass.DisActive();
            HideRestart();
            CloseQuestion();
        }
    }

    protected override void CloseButtonClick()
    {
        // Closing goes to the box first; the window itself closes only if TryHurry returns false.
        if (!opening.TryHurry())
        {
            base.CloseButtonClick();
        }
    }

    protected override void Initialize()
    {
        opening = new BoxOpening(this);
        time = new TimeLeft(Node.Get<Label>("Time/TimeText"));
        bar = Node.Get<Image>("Top/Bar/Fill");
        cup = Node.Get<Label>("Cup/Amount");
        for (int i = 0; i < MedalRows; i++)
        {
            Node.Get<Label>($"Info/Madel{i + 1}/Amount").Text = ToText(Pass.breakThroughById(FirstMedalRow + i)?.rewardCount ?? 0);
        }

        Node.Get<Label>("Button/Layout/CoinText").Text = ToText(Pass.onePassConfig?.resetCoinCount ?? 0);
        Node.Get<Button>("Button").Clicked.Add(AskToRestart);
    }

    protected override void Show()
    {
        // Must be read before NoteMedalsSeen sets NewMedals to 0. With 30 medals, 10 of them new,
        // the bar starts at 20.
        int medals = Pass.m_OneTimePassInfo.RewardTotalCount, before = Math.Max(medals - Pass.NewMedals, 0);
        // checkShowRewardAnim counts from 0 and gives -1 for none, so this is the step counted
        // from 1, or 0 when none is reached.
        int step = Pass.checkShowRewardAnim() + 1;
        Pass.NoteMedalsSeen();

        // The gift is the player's from now on, whatever he sees of the box.
        string gift = Pass.SendReward(step);
        // SendReward has already marked the step as taken, so without closed its box would stand
        // open before the animation. Only the highest step is claimed here; lower ones not yet
        // taken are paid by TryRestart or owed when the pass finishes.
        ShowLadder(medals, closed: gift.Length > 0 ? step : 0);
        ShowMedals(before);
        if (gift.Length > 0)
        {
            opening.Announce();
            Pass.Report(OpsEventAction.ClaimReward, ToText(step), isAuto: true);
        }

        // The window closes after a box, so who has climbed the ladder can begin it anew when he looks at it next.
        bool canRestart = gift.Length == 0 && Pass.isActiveEnd() && Pass.isActiveStart() && Pass.onePassConfig?.resetCoinCount > 0;
        Node.Find("Button").SetActive(canRestart);
        Node.Rect.Size -= new Vector2(0, canRestart ? 0 : ButtonHeight);
        StartRoutine(Move(before, medals, step, gift));
    }

    /// <summary>Without the ladder nobody can know what the question is about.</summary>
    protected override void OnDismiss() => CloseQuestion();

    private static string ToText(int number) => number.ToString("N0", CultureInfo.CurrentCulture);

    /// <param name="medals">As many as the player has.</param>
    /// <param name="closed">A step whose gift is taken, but whose box will only now open.</param>
    private void ShowLadder(int medals, int closed = 0)
    {
        for (int i = 0; i < Pass.Ladder.Count; i++)
        {
            bool isReached = medals >= Pass.Ladder[i].conditionArgument, isOpen = Pass.hasReceiveReward(i + 1) && closed != i + 1;
            var box = Node.Get<PrizeBox>($"Top/Box{i + 1}");
            if (isOpen)
            {
                box.ShowOpened();
            }
            else
            {
                // True only for a reached box whose gift is still to be taken; the box that is
                // about to open gets false although it is reached.
                box.ShowClosed(isReached && closed != i + 1);
            }

            Node.Find($"Top/Achieve{i + 1}").SetActive(isOpen);
            Node.Get<Label>($"Top/Bar/Amount{i + 1}").Text = ToText(Pass.Ladder[i].conditionArgument);
        }
    }

    private void HideRestart()
    {
        var button = Node.Find("Button");
        if (button.IsActiveSelf)
        {
            // With the button inactive the check above fails from now on, so the height is taken
            // off only once.
            button.SetActive(false);
            // The tween reckons from this first size, not from the last frame: half way, 150 * .5
            // = 75 is gone.
            var size = Node.Rect.Size;
            Tweens.Start(Node, "height", TimeToShrink, share => Node.Rect.Size = size - new Vector2(0, ButtonHeight * share), Eases.InOut);
        }
    }

    /// <summary>The bar runs evenly from step to step.</summary>
    private void ShowMedals(int medals)
    {
        var ladder = Pass.Ladder;
        int reached = 0, below = 0;
        while (reached < ladder.Count && medals >= ladder[reached].conditionArgument)
        {
            below = ladder[reached++].conditionArgument;
        }

        // With steps at 10 and 30 medals, 20 medals give reached 1, below 10 and part 10 / 20 =
        // .5; on a ladder of five the bar fills to 1.5 / 5 = .3. Beyond the last step part is 0,
        // and the bar is full.
        float part = reached < ladder.Count ? (float)(medals - below) / (ladder[reached].conditionArgument - below) : 0;
        bar.Fill = (reached + part) / ladder.Count;
        cup.Text = ToText(medals);
    }

    private IEnumerator<Wait> Move(int before, int medals, int step, string gift)
    {
        if (medals > before)
        {
            // They come from where the player reads what his win was worth.
            int row = Enumerable.Range(1, MedalRows).FirstOrDefault(row => Pass.AddRewardCount(row) == medals - before, 1);
            // If several rows bring this amount the first one is taken, and row 1 if none does, as
            // can happen when two wins come together. ShowMedals is called with the numbers in
            // between.
            var flight = StartRoutine(MedalFlight.Fly(Node, Node.Get<Image>($"Info/Madel{row}"), Node.Find("Cup/Icon"), before, medals, ShowMedals));
            // Hurrying ends only the wait; the flight isn't stopped here.
            yield return Wait.Until(() => !flight.IsRunning || opening.IsHurried);
        }

        if (gift.Length > 0)
        {
            yield return Wait.For(opening.Run(Node.Get<PrizeBox>($"Top/Box{step}"), gift, () => Node.Find($"Top/Achieve{step}").SetActive(true)));
            CloseWindowWithinUIMgr(true);
        }
    }

    private void CloseQuestion()
    {
        if (question is { IsOver: false })
        {
            UIManager.Instance.CloseWindow(question.WindowName, destroy: true);
        }
    }

    private void AskToRestart()
    {
        Pass.Report(OpsEventAction.RefreshReward);
        question = PopWindowBuilder.Pop(PopName.CommonDialogPanel, new CommonPanelData
        {
            title = "&key.UI_ONE_THROUGH_Reset_Title",
            message = LocaleConfigManager.Instance.GetLocalizedStringWithFormat("&key.UI_ONE_THROUGH_Reset_Des", ToText(Pass.onePassConfig?.resetCoinCount ?? 0)),
        });
        question.When(DialogAnswer.Ok, Restart);
    }

    private void Restart()
    {
        Pass.Report(OpsEventAction.RefreshConfirm);
        // This check only chooses whether to offer more coins. TryRestart looks at the price and
        // the end of the pass again, as the pass may end while the question is open.
        if (MUserInfoManager.Instance.GetCoins() < Pass.onePassConfig?.resetCoinCount)
        {
            StepAsideFor(TessalyCommon.Instance.m_UI.ShowBuyDiamondUI());
        }
        else if (Pass.TryRestart() is { } gifts)
        {
            // Null means that nothing was restarted; an empty text is a restart with no gifts left
            // to pay. The medals are 0 by now, so ladder and bar are drawn from the bottom.
            ShowLadder(0);
            ShowMedals(0);
            HideRestart();
            if (gifts.Length > 0)
            {
                StepAsideFor(PopWindowBuilder.Pop(PopName.GameChestRewardPanel, gifts));
            }
        }
    }
}
