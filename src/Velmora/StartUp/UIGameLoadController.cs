using System.Globalization;
using Ostrel.Figures;
using Ostrel.Hosting;
using Ostrel.Resources;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Sound;
using Ostrel.UI;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Sound;
using Velmora.Decoration.Home;
using Velmora.Economy.Wallet;
using Velmora.Net.Account;

namespace Velmora.StartUp;

/// <summary>The first window: a dog rides on a bar that follows what is really being loaded.</summary>
public sealed class UIGameLoadController : StageletBehaviour, IEveryFrame
{
    private const float RES_DOWNLOAD_OVER = 97;

    /// <summary>What the work may take of a frame, so that the dog moves smoothly.</summary>
    private const double MillisecondsAFrame = 8;

    private float displayProgress;
    private float toProgress;
    private Label loadingText = null!;
    private Slider slider = null!;

    /// <summary>Whether everything has been loaded and the bar has arrived, too.</summary>
    public bool IsOver => displayProgress >= 100;

    /// <summary>The share that is shown catches up with the real one: fast at first, but it never stands still on the way.</summary>
    public void EveryFrame()
    {
        if (displayProgress < toProgress)
        {
            float gap = toProgress - displayProgress;
            float leastStep = toProgress > RES_DOWNLOAD_OVER ? 1 : gap < .5f ? .02f : .1f;
            SetLoadingPrecentage(MathF.Min(displayProgress + MathF.Max(leastStep, gap * .1f), 100));
        }
    }

    protected override void OnCreate()
    {
        loadingText = Node.Get<Label>("StepValue");
        slider = Node.Get<Slider>("LoadingObj/Slider");
        LocaleConfigManager.Instance.initBackUpConfig();
        SetLoadingPrecentage(0);
    }

    protected override void OnStart() => StartRoutine(RunLogic());

    private IEnumerator<Wait> RunLogic()
    {
        // The first picture comes before any work.
        yield return Wait.Frame;
        StartMusic();
        using var steps = StartUpWork.Run();
        for (bool isOver = false; !isOver;)
        {
            var budget = new WorkBudget(MillisecondsAFrame);
            while (!isOver && !budget.IsSpent)
            {
                isOver = !steps.MoveNext();
                toProgress = isOver ? 100 : steps.Current * 100;
            }

            yield return Wait.Frame;
        }

        AccountManager.Instance.Login(static _ => MUserInfoManager.Instance.checkInviteAwardRequest());
        GameManager.PrepareRoom();

        // Whoever is just being asked something answers first, and whoever is on his way elsewhere gets there.
        yield return Wait.Until(() => IsOver && !UIManager.Instance.hasPopupShowTop() && !GameBase.Instance.IsLeaving);
        Node.GetAll<Figure>().ForEach(figure => figure.Play("happy"));
        GameBase.Instance.SwitchScene(GameBase.Scenes.Home);
    }

    /// <summary>The piece is the home screen's, too, where it shall play on instead of beginning anew.</summary>
    private static void StartMusic()
    {
        AudioManager.ignoreDuplicateMusic = true;
        AudioManager.PlayMusic(PackagedResources.Load<AudioClip>("Music/home"), loop: true, persist: true, fadeInSeconds: 1.5f, fadeOutSeconds: 1.5f);
    }

    private void SetLoadingPrecentage(float percent)
    {
        displayProgress = percent;
        slider.Value = percent * .01f;
        string share = percent.ToString("#0.0", CultureInfo.CurrentCulture);
        loadingText.Text = $"{LocaleConfigManager.Instance.GetLocalizedString("&key.UI_LOADING_Loading")} ({share}%)";
    }
}
