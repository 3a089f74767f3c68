using System.Globalization;
using Ostrel.Drawing;
using Ostrel.Figures;
using Ostrel.Hosting;
using Ostrel.Resources;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Sound;
using Ostrel.Timing;
using Ostrel.UI;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Resources;
using Velmora.ClientCore.Sound;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Decoration.ChapterList;
using Velmora.Decoration.Chapters;
using Velmora.Decoration.Home;
using Velmora.Decoration.Rooms;

namespace Velmora.StartUp;

/// <summary>
/// A dog rides on a bar that follows what is really being loaded. The first scene has this window; later it is opened for a chapter
/// whose rooms have to be fetched first.
/// </summary>
public sealed class UIGameLoadController : PopWindow<InitBundle>, IEveryFrame
{
    private const float COPY_FILE_OVER = 2;
    private const float APP_VERSION_CHECK_OVER = 3;
    private const float BUNDLE_VERSION_CHECK_OVER = 5;
    private const float RES_DOWNLOAD_OVER = 97;
    private const float CONFIG_LOAD_OVER = 98;
    private const float NEXT_SCENE_LOAD_OVER = 99;
    private const float RES_PRELOAD_OVER = 100;

    /// <summary>How far the bar comes while bundles are copied, which takes long only after the game has been installed or updated.</summary>
    private const float LongCopyOver = 60;

    private const string Door = "ResCommon/Export/UI/Fixed/UILogin";

    /// <summary>The bar moves in steps of this length, whatever the frames take.</summary>
    private const float StepTime = 1 / 60f;

    /// <summary>What the work may take of a frame, so that the dog moves smoothly.</summary>
    private const double MillisecondsAFrame = 8;

    private float displayProgress;
    private float toProgress;
    private float time;
    private bool hasLoaded;
    private Label loadingText = null!;
    private Slider slider = null!;

    /// <summary>Whether everything has been loaded and the bar has arrived, too.</summary>
    public bool IsOver => displayProgress >= RES_PRELOAD_OVER;

    /// <summary>The share that is shown catches up with the real one: fast at first, but it never stands still on the way.</summary>
    public void EveryFrame()
    {
        for (time += Clock.UnscaledStep; time >= StepTime; time -= StepTime)
        {
            if (displayProgress < toProgress)
            {
                float gap = toProgress - displayProgress;
                float leastStep = toProgress > RES_DOWNLOAD_OVER ? 1 : gap < .5f ? .02f : .1f;
                SetLoadingPrecentage(MathF.Min(displayProgress + MathF.Max(leastStep, gap * .1f), RES_PRELOAD_OVER));
            }
        }
    }

    /// <summary>The window has nothing to say to the back key.</summary>
    public override bool OnBack() => false;

    protected override void Initialize()
    {
        isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = false;
        loadingText = Node.Get<Label>("StepValue");
        slider = Node.Get<Slider>("LoadingObj/Slider");
        LocaleConfigManager.Instance.initBackUpConfig();
        SetLoadingPrecentage(0);
    }

    protected override void OnStart() => StartRoutine(mIsOpen ? EnterChapter(Data.GetInt(InitBundle.chapterID)) : Begin());

    private IEnumerator<Wait> Begin()
    {
        yield return StartRoutine(RunLogic());
        if (!hasLoaded)
        {
            StartFailure.Tell();
        }
    }

    private IEnumerator<Wait> RunLogic()
    {
        // The first picture comes before any work.
        yield return Wait.Frame;
        StartMusic();
        ModuleCaller.HideLoading();
        var offer = new UpdateOffer();
        yield return Wait.For(Work(GameInit.InitAll()));
        toProgress = MathF.Max(toProgress, COPY_FILE_OVER);

        // Who has never played here may get another game from the server when he logs in.
        bool isKnown = StorageManager.Instance.GetStorage<StorageDeco>().NotFirstPlay;
        if (isKnown)
        {
            GameManager.PrepareRoom(Node.Get<RoomView>("Room"));
        }

        yield return Wait.For(offer.Make());
        toProgress = MathF.Max(toProgress, APP_VERSION_CHECK_OVER);
        var update = new ContentUpdate(Global.PresentChapter);
        yield return Wait.For(Update(update));
        if (isKnown && update.HasChanged)
        {
            GameManager.PrepareRoom(Node.Get<RoomView>("Room"));
        }

        // On a slow line the answer may have come only now.
        yield return Wait.For(offer.Make());
        TessalyCommon.Instance.UpdateAdConfigs(null);
        toProgress = CONFIG_LOAD_OVER;

        // Whoever is just being asked something answers first, and whoever is on his way elsewhere gets there.
        yield return Wait.Until(static () => !GameBase.Instance.IsLeaving);
        GlobalData.Instance.NeedShowLoginPanel = true;
        var home = SceneLoader.LoadInBackground(TessalyCommonConst.LobbySceneName);
        yield return Wait.Until(() => home.Progress >= SceneLoading.Ready);
        toProgress = NEXT_SCENE_LOAD_OVER;
        OrderDoor();
        yield return Wait.Frame;
        toProgress = RES_PRELOAD_OVER;
        yield return Wait.Until(() => IsOver && !UIManager.Instance.hasPopupShowTop());
        Node.GetAll<Figure>().ForEach(static figure => figure.Play("happy"));
        yield return Wait.Seconds(.1f);
        home.MaySwitch = hasLoaded = true;
    }

    /// <summary>The front door has this window's picture, but for its buttons others are needed.</summary>
    private static void OrderDoor()
    {
        var door = ResourcesManager.Instance.LoadResource<Scenode>(Door).Alive() ?? throw new InvalidDataException("There is no front door.");
        var parts = door.Children.Where(static part => part.Name != "TitlePicture");
        PageSupply.Order(parts.SelectMany(static part => part.GetAll<Image>()).Select(static image => image.Sprite));
    }

    /// <summary>Brings the rooms of a chapter, and leads there.</summary>
    private IEnumerator<Wait> EnterChapter(int chapter)
    {
        NextChapterFetch.Instance.StopAllRoutines();
        yield return Wait.For(new UpdateOffer(isAtHome: true).Make());
        var update = new ContentUpdate(chapter);
        yield return Wait.For(Update(update));
        toProgress = RES_PRELOAD_OVER;
        yield return Wait.Until(() => IsOver && !UIManager.Instance.hasPopupShowTop() && !GameBase.Instance.IsLeaving);
        if (update.IsComplete)
        {
            // Whoever comes from that very room doesn't find it as he left it.
            GlobalData.Instance.LastChapter = 0;
            Global.EnterChapter(chapter);
        }
        else
        {
            UIChapterSelectController.Open();
        }
    }

    private IEnumerator<Wait> Update(ContentUpdate update)
    {
        toProgress = MathF.Max(toProgress, BUNDLE_VERSION_CHECK_OVER);
        float start = toProgress;
        update.Progress = share => toProgress = MathF.Max(toProgress, start + MathF.Floor(share * (RES_DOWNLOAD_OVER - start)));
        yield return Wait.For(update.Run());
        toProgress = RES_DOWNLOAD_OVER;
    }

    /// <summary>Does as many steps in each frame as fit in.</summary>
    private IEnumerator<Wait> Work(IEnumerator<float> steps)
    {
        using (steps)
        {
            for (bool isOver = false; !isOver;)
            {
                var budget = new WorkBudget(MillisecondsAFrame);
                while (!isOver && !budget.IsSpent)
                {
                    isOver = !steps.MoveNext();
                    toProgress = isOver ? toProgress : steps.Current * LongCopyOver;
                }

                yield return Wait.Frame;
            }
        }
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
