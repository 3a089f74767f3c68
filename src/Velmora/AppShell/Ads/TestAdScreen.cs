using System.Globalization;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.Timing;
using Ostrel.UI;
using Velmora.AppShell.BackKey;
using Velmora.AppShell.Texts;
using Velmora.ClientCore.Plugins;
using Velmora.Plugins.TestAds;

namespace Velmora.AppShell.Ads;

/// <summary>
/// A made-up ad on the screen. As long as it lasts the game beneath stands still. A picture can be closed after a moment. Who closes a video before its end
/// is asked, and gets nothing.
/// </summary>
public sealed class TestAdScreen : StageletBehaviour, IUiElement, IEveryFrame
{
    /// <summary>Seconds until the cross comes.</summary>
    private const float CrossTime = 2;

    /// <summary>How much of a video one has to see.</summary>
    private const float VideoLength = 2 * MakeOver.Length;

    /// <summary>Who does nothing goes on with the game after these.</summary>
    private const float LongestTime = VideoLength + 3;

    private const float FadeTime = .2f;

    private TestAdSteps steps = null!;
    private MakeOver rooms = null!;
    private bool isVideo;
    private bool hasEarned;
    private bool isClosing;
    private float time;
    private float end;

    private Scenode Question => Node.Find("Question");

    private bool CanClose => time >= CrossTime && !isClosing;

    /// <param name="kind">Whether it is a picture or a video.</param>
    /// <param name="network">Whose ad it claims to be.</param>
    /// <param name="steps">Told of what becomes of it.</param>
    /// <param name="breaksOff">Whether it closes by itself, before anything is earned.</param>
    public void Open(AD_Type kind, string network, TestAdSteps steps, bool breaksOff)
    {
        this.steps = steps;
        isVideo = kind == AD_Type.RewardVideo;
        end = breaksOff ? VideoLength / 2 : LongestTime;
        rooms = new MakeOver(Node.Find("Picture/Room"), isVideo ? 2 : 1);
        PageSupply.ShowComplete(Node, rooms.Sprites);
        TextLocaleHelper.SetTextLocale(Node, withInactive: true);
        Node.Find("Time").SetActive(isVideo);
        Node.Get<Label>("Notice").Text = LocaleConfigManager.Instance.GetLocalizedStringWithFormat("&key.UI_TEST_AD_Msg", network);
        Node.Get<Button>("Cross").Clicked.Add(Leave);
        Node.Get<Button>("Question/Panel/Leave").Clicked.Add(Close);
        Node.Get<Button>("Question/Panel/Stay").Clicked.Add(() => Question.SetActive(false));

        // The game's sounds wait until it is back, and there a click would come too late.
        Node.GetAll<Button>(withInactive: true).ForEach(static button => button.Sound = "");
        BackEventManager.Subscribe(OnBack, int.MinValue, nameof(TestAdScreen));
        Node.Get<UiGroup>().Opacity = 0;
        Fade(1);
        ShowTime();
        RunningGame.Current.SetCovered(true);
        steps.Shown?.Invoke();
    }

    public void EveryFrame()
    {
        if (Question.IsActive || isClosing)
        {
            return;
        }

        int second = (int)time;
        time += Clock.RealStep;
        rooms.Show(time);
        if (isVideo && !hasEarned && time >= VideoLength)
        {
            hasEarned = true;
            steps.Rewarded?.Invoke();
        }

        if ((int)time > second)
        {
            ShowTime();
        }

        if (time >= end)
        {
            Close();
        }
    }

    private static string Count(float seconds) => MathF.Ceiling(seconds).ToString(CultureInfo.CurrentCulture);

    /// <summary>It changes only with each whole second.</summary>
    private void ShowTime()
    {
        Node.Find("Wait").SetActive(!CanClose);
        Node.Find("Cross").SetActive(CanClose);
        Node.Get<Label>("Wait/Text").Text = Count(CrossTime - time);
        Node.Find("Time/Clock").SetActive(!hasEarned);
        Node.Find("Time/Tick").SetActive(hasEarned);
        Node.Get<Label>("Time/Text").Text = hasEarned
            ? LocaleConfigManager.Instance.GetLocalizedString("&key.UI_TEST_AD_Earned")
            : LocaleConfigManager.Instance.GetLocalizedStringWithFormat("&key.UI_TEST_AD_Left", Count(VideoLength - time));
    }

    /// <summary>The back key does what the cross does. The game hears nothing of it.</summary>
    private bool OnBack()
    {
        if (Question.IsActive)
        {
            Question.SetActive(false);
        }
        else if (CanClose)
        {
            Leave();
        }

        return true;
    }

    private void Leave()
    {
        if (isVideo && !hasEarned)
        {
            Question.SetActive(true);
        }
        else
        {
            Close();
        }
    }

    private void Close()
    {
        if (!isClosing)
        {
            isClosing = true;
            Fade(0).Then(End);
        }
    }

    private void End()
    {
        BackEventManager.UnSubscribe(OnBack, int.MinValue);
        Node.Destroy();
        RunningGame.Current.SetCovered(false);
        steps.Closed?.Invoke();
    }

    private Tween Fade(float opacity) => Node.Get<UiGroup>().FadeTo(opacity, FadeTime).Unscaled();
}
