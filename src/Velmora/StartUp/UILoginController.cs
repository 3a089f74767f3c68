using System.Numerics;
using Ostrel.Animation;
using Ostrel.Drawing;
using Ostrel.Figures;
using Ostrel.Hosting;
using Ostrel.Preferences;
using Ostrel.Routines;
using Ostrel.Scenes;
using Ostrel.Timing;
using Ostrel.UI;
using Velmora.AppShell.Leaving;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Waiting;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.GameEvents;
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Decoration.ChapterList;
using Velmora.Decoration.Chapters;
using Velmora.Decoration.Home;
using Velmora.Decoration.Rooms;
using Velmora.Economy.Wallet;
using Velmora.Events.Activities;
using Velmora.Net.Account;
using Velmora.Net.Calls;
using Velmora.Social.Facebook;

namespace Velmora.StartUp;

/// <summary>The front door: whoever has agreed to the privacy policy plays, as a guest or with his Facebook account. It fades when the home screen below it is ready.</summary>
public sealed class UILoginController : UIWindow, IPrivacyReceiver
{
    private const string IsShowPrivacy = "IsShowPrivacy";

    /// <summary>Seconds without an answer after which the game begins without the server. The login goes on by itself.</summary>
    private const float Patience = 5;

    /// <summary>The same for a slow server that goes on answering: it may have a newer game, and that would come into the middle of this one.</summary>
    private const float LongestPatience = 20;

    private const float DelayOfBusySign = 1;
    private const float FadeTime = .3f;
    private const float AnswerTime = .12f;

    /// <summary>Seconds that a slow machine may need for the room.</summary>
    private const float LongestWay = 30;

    /// <summary>Above the home screen, below all popups.</summary>
    private const int LiftWhileLeaving = 1000;

    private const float JumpTime = .45f;
    private const float JumpHeight = 90;
    private const float SizeOnBar = 250 / 190f;
    private static readonly Vector2 EndOfBar = new(253, 186);

    private Button BtnEnter = null!;
    private Button BtnFb = null!;
    private Button BtnPrivacy = null!;
    private Figure dog = null!;
    private Tween? jump;
    private bool isBusy;

    private static bool HasAgreed => PreferenceStore.GetInt(IsShowPrivacy) == 1;

    private static LocaleConfigManager Texts => LocaleConfigManager.Instance;

    /// <summary>Whether a window wants an answer.</summary>
    private static bool IsAsked => UIManager.Instance.hasPopupShowTop();

    /// <summary>Whether the game was opened elsewhere since the login, as while the player was choosing between two.</summary>
    private static bool IsReplaced => SdkContext.Current.Server.LoginStatus == LoginStatus.REFRESH_TOKEN_EXPIRED;

    /// <summary>Whether it gives way to the next screen, which may lie behind it already.</summary>
    internal bool IsLeaving { get; private set; }

    /// <summary>The back key asks whether to end the game.</summary>
    public override bool OnBack() => false;

    void IPrivacyReceiver.OnPrivacyAccepted(string text)
    {
        PreferenceStore.Set(IsShowPrivacy, 1);
        StorageManager.Instance.GetStorage<StorageDeco>().CommonData.AcceptPrivacy = true;
        TessalyCommon.Instance.InvokeTessalyCommonPosEvent(TessalyPos.PrivacyAccept);
        Welcome();
    }

    /// <summary>Nobody plays without having agreed.</summary>
    void IPrivacyReceiver.OnPrivacyRefused(string text) => AskForPrivacy();

    protected override void PrivateAwake()
    {
        isPlayDefaultOpenAudio = isPlayDefaultCloseAudio = false;
        BtnEnter = Node.Get<Button>("BtnPlaygame");
        BtnFb = Node.Get<Button>("BtnFb");
        BtnEnter.Clicked.Add(BtnEnterClick);
        BtnFb.Clicked.Add(BtnFbClick);
        BtnPrivacy = Node.Get<Button>("BtnPrivacy");
        dog = Node.Get<Figure>("Dog");
        BtnPrivacy.Clicked.Add(static () => WebPage.Open(ConfigurationController.Instance.PrivacyPolicyURL));
    }

    protected override void OnOpenWindow()
    {
        GlobalData.Instance.LastChapter = 0;
        TessalyCommon.Instance.m_UI.CloseUIMask();
        if (!HasAgreed)
        {
            AskForPrivacy();
        }

        CoverRoom();
        if (ToastManager.Instance.IsLoadingTipShown)
        {
            // He has played already, and comes from another scene.
            ModuleCaller.HideLoading();
        }

        TessalyCommon.Instance.InvokeTessalyCommonPosEvent(TessalyPos.ShowLoginPage);
        Welcome();
    }

    protected override void OnStart()
    {
        if (StorageManager.Instance.GetStorage<StorageDeco>().NotFirstPlay)
        {
            GameManager.PrepareRoom(Node.Get<RoomView>("Room"));
        }
        else
        {
            _ = UIChapterSelectController.OrderPictures();
        }
    }

    /// <summary>The dog and the ways into the game come when nothing has to be agreed to any more.</summary>
    private void Welcome()
    {
        foreach (var part in (Scenode[])[dog.Node, BtnEnter.Node, BtnFb.Node, BtnPrivacy.Node])
        {
            part.SetActive(HasAgreed);
        }

        if (!HasAgreed)
        {
            return;
        }

        BtnFb.Node.SetActive(!AccountManager.Instance.HasBindFacebook());
        Jump(EndOfBar + new Vector2(0, dog.Rect.Pivot.Y * dog.Rect.Height * SizeOnBar), SizeOnBar);
        foreach (var button in (Button[])[BtnEnter, BtnFb])
        {
            button.Transform.LocalScale = new Vector3(.6f);
            button.Transform.ScaleTo(1, .3f, Eases.BackOut);
        }
    }

    /// <summary>The dog jumps: from where he has sat in the loading window, and for joy when the player comes along.</summary>
    private void Jump(Vector2 start, float size)
    {
        var end = dog.Rect.AnchoredPosition;
        dog.Play("happy", loops: true);
        jump = Tweens.Start(
            dog,
            "jump",
            JumpTime,
            share =>
            {
                dog.Rect.AnchoredPosition = Vector2.Lerp(start, end, share) + new Vector2(0, JumpHeight * 4 * share * (1 - share));
                dog.Transform.LocalScale = new Vector3(float.Lerp(size, 1, share));
            },
            Eases.Linear);
    }

    protected override void OnCloseWindow(bool destroy)
    {
        SetLeaving(false);
        PageSupply.SetCover(null);
    }

    private void AskForPrivacy()
    {
        VornixNativeBridge.ShowPrivacy(
            Texts.GetLocalizedString("&key.UI_PRIVACY_Title"),
            Texts.GetLocalizedString("&key.UI_PRIVACY_Msg"),
            Texts.GetLocalizedString("&key.UI_PRIVACY_BUTTON_Link"),
            ConfigurationController.Instance.PrivacyPolicyURL,
            Texts.GetLocalizedString("&key.UI_PRIVACY_BUTTON_Agree"),
            Texts.GetLocalizedString("&key.UI_PRIVACY_BUTTON_Cancel"),
            Node.Name);
        TessalyCommon.Instance.InvokeTessalyCommonPosEvent(TessalyPos.PopupPrivacy);
    }

    private void BtnEnterClick()
    {
        TessalyCommon.Instance.InvokeTessalyCommonPosEvent(TessalyPos.CreateGuestAccount);
        if (SdkContext.Current.Server.HasLogin)
        {
            // Else they are asked for when the login has succeeded.
            ActivityRequest.Instance.RequestActivityInfosFromServer(static () => { });
        }

        StartRoutine(LogIn());
    }

    private void BtnFbClick() => PopWindowBuilder.WhenOnline(() =>
    {
        TessalyCommon.Instance.InvokeTessalyCommonPosEvent(TessalyPos.ClickFacebookBind);
        FBBtnController.Instance.clickFacebookLogin("login", gift =>
        {
            if (this.IsAlive())
            {
                StartRoutine(GoOn(gift));
            }
        });
    });

    private IEnumerator<Wait> LogIn()
    {
        SetBusy(true);
        var pressed = SetPlaying(true);
        if (jump is { IsRunning: false })
        {
            Jump(dog.Rect.AnchoredPosition, 1);
        }

        yield return Wait.For(AskServer());
        if (IsReplaced)
        {
            // Not for ever: if it goes on like this, he hears of it at home.
            yield return Wait.For(AskServer());
        }

        // What follows may keep the machine busy for a moment.
        yield return Wait.For(pressed);
        SetBusy(false);
        LoginBack();
    }

    private IEnumerator<Wait> AskServer()
    {
        bool? works = null;
        AccountManager.Instance.Login(answer => works = answer);

        // Who has to choose between two games, or to read what became of that, may take his time.
        int answers = APIManager.Instance.AnswerCount;
        for (float time = 0, silence = 0; IsAsked || (works == null && silence < Patience && time < LongestPatience);)
        {
            SetBusy(!IsAsked);
            yield return Wait.Frame;
            float step = IsAsked ? 0 : Clock.RealStep;
            time += step;
            silence = answers == APIManager.Instance.AnswerCount ? silence + step : 0;
            answers = APIManager.Instance.AnswerCount;
        }

        SetBusy(true);
    }

    /// <summary>The sign lies over all windows, so it makes way for those that want an answer.</summary>
    private void SetBusy(bool isSo)
    {
        if (isBusy == isSo)
        {
            return;
        }

        isBusy = isSo;
        if (isSo)
        {
            WaitingManager.Instance.OpenWindow(DelayOfBusySign);
        }
        else
        {
            WaitingManager.Instance.CloseWindow();
        }
    }

    /// <summary>The next screen takes the place of all windows, so this one is read first.</summary>
    private IEnumerator<Wait> GoOn(Showing gift)
    {
        yield return gift;
        if (IsReplaced)
        {
            StartRoutine(LogIn());
        }
        else
        {
            LoginBack();
        }
    }

    /// <summary>Plays on, with the server or without it.</summary>
    private void LoginBack()
    {
        if (IsLeaving)
        {
            return;
        }

        SetLeaving(true);
        StartRoutine(Watch());
        try
        {
            // The home screen takes the room over. The login may have brought another game.
            Node.Get<RoomView>("Room").Room = null;
            GlobalData.Instance.LastChapter = 0;
            bool isFetching = GameManager.TryFetchRoom();
            if (!isFetching && !GameManager.Enter())
            {
                SetLeaving(false);
                SetPlaying(false);
                StartFailure.Tell();
                return;
            }

            TessalyCommon.Instance.m_BI.BI_Login(AccountManager.Instance.HasBindFacebook());
            MUserInfoManager.Instance.checkInviteAwardRequest();
            if (isFetching)
            {
                CloseWindowWithinUIMgr(true);
            }
        }
        catch (Exception error)
        {
            Log.Error($"The way home fails: {error}");
            Stay();
        }
    }

    /// <summary>Once the player wants to play, that button stays down, and the others go.</summary>
    private Tween SetPlaying(bool isSo)
    {
        BtnEnter.IsSwitchedOn = !isSo;
        foreach (var other in (Button[])[BtnFb, BtnPrivacy])
        {
            other.Transform.ScaleTo(isSo ? 0 : 1, AnswerTime, isSo ? Eases.In : Eases.BackOut);
        }

        return BtnEnter.Transform.ScaleTo(isSo ? .9f : 1, AnswerTime);
    }

    private void SetLeaving(bool isSo)
    {
        if (IsLeaving == isSo)
        {
            return;
        }

        IsLeaving = isSo;
        Node.GetOrAdd<UiGroup>().IsInteractable = !isSo;
        if (isSo)
        {
            Node.Lift = LiftWhileLeaving;
            EventManager.Subscribe(EventManagerType.WindowOpen, Leave);
            WaitingManager.Instance.OpenWindow(DelayOfBusySign);
        }
        else
        {
            EventManager.Unsubscribe(EventManagerType.WindowOpen, Leave);
            WaitingManager.Instance.CloseWindow();
        }
    }

    /// <summary>Nobody is left standing in front of a door that doesn't open.</summary>
    private IEnumerator<Wait> Watch()
    {
        yield return Wait.RealSeconds(LongestWay);
        if (IsLeaving)
        {
            Stay();
        }
    }

    private void Stay()
    {
        // The next attempt has the whole time again.
        StopAllRoutines();
        SetLeaving(false);
        SetPlaying(false);
        ToastManager.Instance.ShowFailure("&key.UI_LOGIN_Not_Ready", 100);
    }

    /// <summary>The screen below is ready. As long as the title is seen over it, nothing answers.</summary>
    private void Leave(object? arg)
    {
        StopAllRoutines();
        StartRoutine(Fade(Node.GetOrAdd<UiGroup>()));
    }

    /// <summary>Nothing is seen through the title before it is complete.</summary>
    private void CoverRoom() => PageSupply.SetCover(Node.Find("TitlePicture").GetAll<Image>(withInactive: false).FirstOrDefault());

    private IEnumerator<Wait> Fade(UiGroup group)
    {
        CoverRoom();
        yield return Wait.Until(static () => !PageSupply.LacksPages);
        PageSupply.SetCover(null);

        // Whoever had to wait sees that this is over: the busy sign goes, and doesn't come back.
        WaitingManager.Instance.CloseWindow();
        WaitingManager.Instance.OpenWindow(LongestWay);
        while (group.Opacity > 0)
        {
            yield return Wait.Frame;
            group.Opacity -= Clock.UnscaledStep / FadeTime;
        }

        CloseWindowWithinUIMgr(true);
    }
}
