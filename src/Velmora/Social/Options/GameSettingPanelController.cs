/*
 * Runs the settings window with its two sheets, of which one is visible at a time. Initialize ties
 * the buttons to their actions, and Show fills in the version, the account and the red point. The
 * Facebook button either starts a login through FBBtnController or, after a question, a logout.
 * News from the support travels through a shared list of listeners, which this window joins in
 * Initialize and leaves in OnDismiss.
 */
using Ostrel.Hosting;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Waiting;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Utilities;
using Velmora.ClientCore.Versions;
using Velmora.Net.Account;
using Velmora.Social.Facebook;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Social.Options;

/// <summary>The settings, and on a second sheet the pages where the players meet.</summary>
public sealed class GameSettingPanelController : PopWindow
{
    /// <summary>
    /// Shared by all windows of one game, so that code elsewhere can switch the point without
    /// knowing this window.
    /// </summary>
    private static readonly PerGame<Listeners<bool>> RedPoint = new(static () => new Listeners<bool>());

    private Scenode redPoint = null!;
    private Label facebookText = null!;

    /// <summary>Whether the support has news for the player. Whoever has shown him the conversation says so here.</summary>
    public static Listeners<bool> RedPointStatus => RedPoint.Value;

    protected override void Initialize()
    {
        redPoint = Node.Find("Setting/Btncontactus/RedPoint");
        facebookText = Node.Get<Label>("Setting/BtnFB/Words/Label");
        On("ToggleGroup/SettingToggle", () => SetPageShow(0));
        On("ToggleGroup/CommunityToggle", () => SetPageShow(1));
        Switches.BindMusic(Node.Find("Setting/SoundBtns/Music"), RefreshContactUsRedPoint);
        Switches.BindSound(Node.Find("Setting/SoundBtns/Sound"), RefreshContactUsRedPoint);
        Switches.BindReminders(Node.Find("Setting/SoundBtns/Notification"));
        On("Setting/BtnFB", BtnFB_Click);
        On("Setting/Btncontactus", BtnContactus_Click);
        On("Setting/Btnrateus", static () => TessalyCommon.Instance.m_UI.ShowRateUSUI(autoShow: false));
        On("Setting/Btninvite", BtninviteClick);
        var utils = TessalyCommon.Instance.m_Utils;
        OnPage("BtnFB", "facebook", utils.OpenFacebookFanpage);
        OnPage("BtnInstagram", "instagram", utils.OpenInstagramFanpage);
        OnPage("BtnITwitter", "twitter", utils.OpenTwitterFanpage);
        // Must be matched by the removal in OnDismiss, or the list would go on calling the node of
        // a closed window.
        RedPointStatus.Add(redPoint.SetActive);
    }

    protected override void Show()
    {
        SetPageShow(0);
        Node.Get<Label>("Version").Text = $"{LocaleConfigManager.Instance.GetLocalizedString("&key.UI_SETTINGS_Version")} {GetVersion()}";
        ShowAccount();
        RefreshContactUsRedPoint();
    }

    /// <summary>
    /// Finds the listener added before because delegates of the same method on the same object are
    /// equal; redPoint must therefore not be exchanged in between.
    /// </summary>
    protected override void OnDismiss() => RedPointStatus.Remove(redPoint.SetActive);

    /// <summary>That of the resources; as long as no server has named one, that of the game.</summary>
    private static string GetVersion()
    {
        string version = VersionManager.Instance.GetResDesplayVersion();
        // "v1.2.3" is shown as "1.2.3", while "v0.0.0" stands for no version yet and gives way to
        // the app's own.
        return version == "v0.0.0" ? VornixNativeBridge.GetVersionName() : version.TrimStart('v');
    }

    private static void Report(TessalyPos pos, object detail) =>
        TessalyCommon.Instance.m_BI.BIListening(new TessalyPosData { m_Pos = pos, m_Params = [detail] });

    private void On(string button, Action action) => Node.Get<Button>(button).Clicked.Add(action);

    /// <summary>
    /// The row is the node's name, the name goes into the report: "BtnFB" leads to the button at
    /// Community/Pages/BtnFB/Visit and is reported as "facebook".
    /// </summary>
    private void OnPage(string row, string name, Action open) => On($"Community/Pages/{row}/Visit", () =>
    {
        open();
        Report(TessalyPos.OpenCommunity, name);
    });

    private void SetPageShow(int index)
    {
        // Sheet 0 is the settings, sheet 1 the community; another index would hide both.
        Node.Find("Setting").SetActive(index == 0);
        Node.Find("Community").SetActive(index == 1);
    }

    /// <summary>Who connects may go on as another player.</summary>
    private void ShowAccount()
    {
        ulong player = StorageManager.Instance.GetStorage<StorageCommon>().PlayerId;
        // An id of 0 means that there is none yet, so the whole line is hidden.
        Node.Find("PlayID").SetActive(player != 0);
        Node.Get<Label>("PlayID/PlayIDValue").Text = Utils.PlayerIdToString(player);
        facebookText.Text = FBBtnController.displayBtnText();
    }

    /// <summary>
    /// The answer goes to the listeners and not to this window's node, so it does no harm when it
    /// comes after the window has closed.
    /// </summary>
    private void RefreshContactUsRedPoint() =>
        SdkContext.Current.Server.Send<SCheckUserComplainMessage>(new CCheckUserComplainMessage(), static reply => RedPointStatus.Call(reply.Result));

    private void BtnFB_Click() => PopWindowBuilder.WhenOnline(() =>
    {
        // Decided at the click and not from the button's text, since the account may have changed
        // since that was written.
        if (!AccountManager.Instance.HasBindFacebook())
        {
            // The name of the button also shapes the report: "settings" is sent without a level,
            // "invite_button" with the current one.
            Connect("settings");
        }
        else
        {
            PopWindowBuilder.Pop(PopName.CommonDialogPanel, new CommonPanelData
            {
                title = "&key.UI_FACEBOOK_Disconnect_Title",
                message = "&key.UI_FACEBOOK_Disconnect_Msg",
                okBtnName = "&key.UI_FACEBOOK_Disconnect_Button_Yes",
                cancelBtnName = "&key.UI_FACEBOOK_Disconnect_Button_No",
                isOkLoss = true,
            }).When(DialogAnswer.Ok, Disconnect);
        }
    });

    /// <summary>
    /// The callback runs after a successful login only, also when that took a retry from the
    /// failure window.
    /// </summary>
    private void Connect(string from) => FBBtnController.Instance.clickFacebookLogin(from, _ =>
    {
        // The login can outlast this window, whose labels must not be touched then.
        if (this.IsAlive())
        {
            ShowAccount();
        }
    });

    /// <summary>With the account the game leaves this device, and the title screen comes.</summary>
    private static void Disconnect()
    {
        WaitingManager.Instance.OpenWindow();
        // Has to be taken before the logout begins, as the success branch puts the switches back
        // to what they were under the old account.
        var restoreSwitches = Switches.Remember();
        AccountManager.Instance.LogoutWithFacebook(
            works =>
            {
                // Comes first on both outcomes, so that the waiting window doesn't cover the
                // message that follows.
                WaitingManager.Instance.CloseWindow();
                if (works)
                {
                    restoreSwitches();
                    ToastManager.Instance.ShowMessage("unbind facebook successful. ", FBBtnController.MessageHeight);
                }
                else if (UIManager.Instance.GetOpenedWindow<CommonDialogPanelController>() == null)
                {
                    // Else he is told already why he begins anew.
                    PopWindowBuilder.Pop(PopName.CommonDialogPanel, new CommonPanelData
                    {
                        title = "&key.UI_FACEBOOK_Disconnect_FAILED_Title",
                        message = "&key.UI_FACEBOOK_Disconnect_FAILED_Msg",
                        isFailure = true,
                    });
                }
            },
            static () => WaitingManager.Instance.isShowing);
    }

    private void BtnContactus_Click() => PopWindowBuilder.WhenOnline(() =>
    {
        Report(TessalyPos.ContactUsPop, "settings");
        StepAsideFor(TessalyCommon.Instance.m_UI.ShowContactUSUI());
    });

    private void BtninviteClick()
    {
        // Inviting needs a connected account. Without one the click only starts the login;
        // afterwards the player has to press the button again, because the callback just refreshes
        // the account lines.
        if (AccountManager.Instance.HasBindFacebook())
        {
            Report(TessalyPos.SettingInviteClicked, "setting");
            PopWindowBuilder.Pop(PopName.GameInvitePanel);
        }
        else
        {
            Connect("invite_button");
        }
    }
}
