using Ostrel.Routines;
using Ostrel.Scenes;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Decoration.Chapters;
using Velmora.Economy.Letters;
using Velmora.Economy.Wallet;
using Velmora.Net.Account;
using Velmora.Net.Purchases;
using Velmora.Social.Facebook;
using Velmora.Social.SavedGames;

namespace Velmora.StartUp;

/// <summary>
/// Tells the player what his other machine has to do with this one: that he has gone on with his game there, or that he has logged in there. Neither disturbs a
/// level, and neither gets lost on the way to one: it waits until he is at home.
/// </summary>
internal sealed class OtherMachine
{
    private ProfileConflictEvent? conflict;
    private bool isLoggedIn;
    private Showing? notice;

    public OtherMachine()
    {
        var events = EventManager.Instance;
        events.Subscribe<ProfileConflictEvent>(news =>
        {
            conflict = news;
            Settle();
        });
        events.Subscribe<AccountLoginOtherDeviceEvent>(_ =>
        {
            isLoggedIn = true;
            GameBase.Instance.StartRoutine(TellBehindTitle());
        });
        events.Subscribe<LoginEvent>(_ => isLoggedIn = false);
        events.Subscribe<GameGivenUpEvent>(static other =>
        {
            IAPManager.Instance.BringOver(other.Common);
            MailClaims.BringOver(other.Deco.CommonData);

            // No window shows how it comes, so the counters need not wait for that.
            MUserInfoManager.Instance.notifyChanged(GoodsId.Coin, MUserInfoManager.Instance.GetCoins(), false);
        });
    }

    /// <summary>What opens while the scene changes would go with it.</summary>
    private static bool HasPlace => SceneLoader.Active.Name is not (nameof(GameBase.Scenes.Init) or TessalyCommonConst.GameSceneName) && !GameBase.Instance.IsLeaving;

    /// <summary>Called when the player sees a new scene.</summary>
    public void checkProfileConflict()
    {
        if (StorageManager.Instance.InConflict)
        {
            Settle();
        }

        Tell();
    }

    private void Settle()
    {
        if (conflict?.ServerProfile is not { } profile || !(HasPlace || FBBtnController.Instance.IsLoggingInFromLevel))
        {
            return;
        }

        TessalyCommon.Instance.m_UI.CloseUIMask();

        // The server may have got a newer copy while the player was still choosing.
        UIManager.Instance.CloseWindow(nameof(PopName.ProfileSelectPanel), destroy: true);
        var storage = StorageManager.Instance;
        if (storage.GetStorage<StorageDeco>().NotFirstPlay && storage.HasMoreThan(profile))
        {
            PopWindowBuilder.Pop(PopName.ProfileSelectPanel, conflict);
        }
        else if (!storage.ResolveProfileConfict(profile, useServer: true))
        {
            LoginOtherDevicePanelController.Open();
        }
    }

    private void Tell()
    {
        // The title logs him in anew, with or without a server.
        isLoggedIn &= SdkContext.Current.Server.LoginStatus != LoginStatus.LOGOUT;
        if (isLoggedIn && !AccountManager.Instance.IsLoggingIn && HasPlace && notice is null or { IsOver: true } && UIManager.Instance.GetOpenedWindow<UILoginController>() == null)
        {
            // Whatever he waits for just now needs a login.
            TessalyCommon.Instance.m_UI.CloseUIMask();
            notice = GameController.BeginAnewAfter("Alert!", "&key.UI_PROFILE_MULTI_LOGIN_Msg");
            notice.When(DialogAnswer.Ok, () => isLoggedIn = false);
        }
    }

    /// <summary>Who comes from there sees no new scene.</summary>
    private IEnumerator<Wait> TellBehindTitle()
    {
        yield return Global.UntilTitleHasGone;
        Tell();
    }
}
