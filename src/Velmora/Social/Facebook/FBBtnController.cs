using System.Globalization;
using Ostrel.Hosting;
using Velmora.AppShell.Leaving;
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Toasts;
using Velmora.AppShell.Waiting;
using Velmora.AppShell.Windows;
using Velmora.Economy.Letters;
using Velmora.Net.Account;

namespace Velmora.Social.Facebook;

/// <summary>What all buttons do that connect the game to Facebook. Who has failed may try again, and ends up where he had begun.</summary>
public sealed class FBBtnController
{
    /// <summary>Where a login begins that has to leave a level in peace.</summary>
    public const string FromLevel = "in_level";

    /// <summary>There the messages of both ways hide nothing of the window that may follow, nor of what the title asks whoever plays next.</summary>
    public const float MessageHeight = 460;

    private static readonly PerGame<FBBtnController> Known = new(static () => new FBBtnController());

    private string loginFrom = "";
    private Action<Showing>? loginSuccessCallback;

    public static FBBtnController Instance => Known.Value;

    /// <summary>Whether the player waits for a login that he has begun inside a level.</summary>
    public bool IsLoggingInFromLevel { get; private set; }

    /// <summary>What stands on a button for both ways.</summary>
    public static string displayBtnText() => LocaleConfigManager.Instance.GetLocalizedString(
        AccountManager.Instance.HasBindFacebook() ? "&key.UI_SETTINGS_BUTTON_Facebook_Logout" : "&key.UI_LOGIN_BUTTON_Facebook");

    /// <param name="from">Which button it was, for the reports.</param>
    /// <param name="successCallback">Called when the game is connected, with the window that tells what that brings.</param>
    public void clickFacebookLogin(string from, Action<Showing>? successCallback = null)
    {
        (loginFrom, loginSuccessCallback) = (from, successCallback);
        if (from is not ("login" or "auto"))
        {
            Report(TessalyPos.BindFacebookPop, from, GetLevelText(from));
        }

        // The return from the login's own page is no return to the game.
        GamePauseManager.Instance.GameLeadPause();
        IsLoggingInFromLevel = from == FromLevel;
        WaitingManager.Instance.OpenWindow();
        AccountManager.Instance.BindFacebook(Finish);
    }

    public void retryLoginFb() => clickFacebookLogin(loginFrom, loginSuccessCallback);

    private static string GetLevelText(string from) => from switch
    {
        "settings" => "",
        "level_pass" => ToText(ModuleCaller.GetLevel() - 1),
        "room_complete" => ToText(ModuleCaller.GetChapter()),
        _ => ToText(ModuleCaller.GetLevel()),
    };

    private static string ToText(int number) => number.ToString(CultureInfo.InvariantCulture);

    private static void Report(TessalyPos pos, params object?[] details) =>
        TessalyCommon.Instance.m_BI.BIListening(new TessalyPosData { m_Pos = pos, m_Params = details });

    private void Finish(bool works)
    {
        IsLoggingInFromLevel = false;
        GamePauseManager.Instance.ForgetPause();
        WaitingManager.Instance.CloseWindow();
        Report(TessalyPos.BindFacebookResult, works ? AccountManager.Instance.GetFacebookId() : "unknown", works ? "success" : "fail");
        if (!works)
        {
            TessalyCommon.Instance.m_UI.ShowFacebookBindFail().When(true, retryLoginFb);
            return;
        }

        ToastManager.Instance.ShowMessage("Bind facebook successful. ", MessageHeight);
        TessalyCommon.Instance.m_BI.BI_Login(true);
        var gift = TessalyCommon.Instance.m_UI.ShowToFacebookAwardsUI();
        loginSuccessCallback?.Invoke(gift);
        MailModel.Instance.RequestMailList();
    }
}
