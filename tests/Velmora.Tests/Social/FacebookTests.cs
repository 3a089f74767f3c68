/*
 * Plays connecting to Facebook and disconnecting from it in an OnlineGame, and asks its server
 * directly for the letters that the player has there. The constructor logs in, so each test starts
 * with a player who is known to the server but not yet connected. A test presses a button or calls
 * FBBtnController, lets the game run for a while so that windows and answers can arrive, and then
 * looks at the window shown and at AccountManager. Storage, windows and accounts are reached
 * through singletons, which the helpers share with the game.
 */
using Ostrel.Preferences;
using Ostrel.UI;
using Velmora.AppShell.Texts;
using Velmora.AppShell.Waiting;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Economy.Wallet;
using Velmora.Net.Account;
using Velmora.Social.Facebook;
using Velmora.Social.SavedGames;
using Velmora.Tests.AppShell;
using Velmora.Tests.Net;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Social;

public sealed class FacebookTests : IDisposable
{
    private readonly OnlineGame online = new(hasServices: true);

    public FacebookTests() => online.LogIn();

    private static StorageCommonData Saved => StorageManager.Instance.GetStorage<StorageDeco>().CommonData;

    private static string Message => UIManager.Instance.GetOpenedWindow<GameConnectFBSuccessPanelController>()!.Node.Get<Label>("BaseBoard/ComentText").Text;

    public void Dispose() => online.Dispose();

    /// <summary>The first attempt fails; the gift lies in one letter, however often the player connects.</summary>
    [Fact]
    public void ConnectingPaysOnce()
    {
        // The server refuses the binding although Facebook itself has agreed, so the failure comes
        // from the second of the two steps.
        online.Server.Answer<CBindFacebook, SBindFacebook>(static _ => (ErrorCode.FacebookAuthExpireError, new SBindFacebook()));
        Press("Setting/BtnFB");
        Assert.EndsWith(nameof(PopName.GameConnectFBFailPanel), WindowGame.Shown, StringComparison.Ordinal);

        // Null takes the refusal away, and the server binds as usual when the button is pressed
        // again.
        online.Server.Answer<CBindFacebook, SBindFacebook>(null);
        UIManager.Instance.GetOpenedWindow<GameConnectFBFailPanelController>()!.Node.Get<Button>("btn_connect/GreenImage").Click();
        online.Game.Run(1);
        Assert.EndsWith(nameof(PopName.GameConnectFBSuccessPanel), WindowGame.Shown, StringComparison.Ordinal);
        Assert.True(AccountManager.Instance.HasBindFacebook());
        Assert.Equal(1, CountLetters());

        // The success window is cleared first, so that the empty Shown below proves that
        // connecting again opens no window.
        UIManager.Instance.ClearAllWindows();
        FBBtnController.Instance.clickFacebookLogin("settings");
        online.Game.Run(1);
        Assert.Equal("", WindowGame.Shown);
        Assert.Equal(1, CountLetters());
        Assert.Empty(online.Game.Host.Errors);
    }

    /// <summary>Whoever connects a second machine, and goes on with its game, has had the gift already.</summary>
    [Fact]
    public void OnlyALetterThatIsThereIsPromised()
    {
        LocaleConfigManager.Instance.InitLocaleConfig();
        FBBtnController.Instance.clickFacebookLogin("settings");
        online.Game.Run(1);
        Assert.Equal("You're connected. 500 coins wait for you in a letter.", Message);
        // Each letter is claimed, so that none is left to be promised when the second machine
        // connects to the same account.
        foreach (var letter in online.Server.Call<SListMail>(new CListMail()).Reply.Mails)
        {
            online.Server.Call<SClaimMail>(new CClaimMail { MailId = letter.MailId });
        }

        OnlineGame.Coins = 7;
        online.Game.Leave();
        online.Restart(() =>
        {
            // Without preferences and with another device id, the restarted game passes for a
            // second machine: it knows nothing of the first and logs in as another guest.
            PreferenceStore.DeleteAll();
            online.Game.Host.Device.UniqueId = "another";
        });
        LocaleConfigManager.Instance.InitLocaleConfig();
        online.LogIn();
        // This machine needs a game of its own that has been played, as the test expects to be
        // asked which of the two games to keep.
        StorageManager.Instance.GetStorage<StorageDeco>().NotFirstPlay = true;
        OnlineGame.Coins = 5;
        FBBtnController.Instance.clickFacebookLogin("settings");
        online.Game.Run(1);
        // BgImage1 is the game of this machine; BgImage0 would be the one from the server.
        UIManager.Instance.GetOpenedWindow<ProfileSelectPanelController>()!.Node.Get<Button>("BgImage1/GreenImage").Click();
        online.Game.Run(1);
        Assert.Equal("You're connected. Your game is safe.", Message);
    }

    /// <summary>Somebody else connects where she has left: he goes on with what he sees there, and what he changes isn't hers.</summary>
    [Fact]
    public void TwoPeopleWhoShareADeviceStayTwo()
    {
        // The first person finds no coins and leaves 77. The second has no game at Facebook yet,
        // so he takes over the 77 that lie on the device, and leaves 5.
        int first = ConnectAs("Anna", coins: 77), second = ConnectAs("Ben", coins: 5);
        Assert.Equal((0, 77), (first, second));
        // Each finds what he left himself. Had the second one's changes gone to the first one's
        // account, she would find 5 here instead of 77.
        Assert.Equal((77, 5), (ConnectAs("Anna", coins: 78), ConnectAs("Ben", coins: 6)));
        Assert.Empty(online.Game.Host.Errors);
    }

    [Theory]
    [InlineData(TestServiceMood.Cancelled)]
    [InlineData(TestServiceMood.Fails)]
    [InlineData(TestServiceMood.Silent)]
    public void WhoGetsNoFurtherThanFacebookMayTryAgain(TestServiceMood mood)
    {
        ConfigurationController.Instance.TestFacebook = mood;
        Press("Setting/BtnFB");

        // A minute by the player's watch, on a machine that draws four pictures a second.
        for (int i = 0; i < 60 * 4; i++)
        {
            online.Game.Game.Frame(.25);
        }

        // Whatever the mood, the attempt has to be over by now: the failure is shown and the
        // waiting sign is gone, as it would otherwise stand in the way of another try.
        Assert.EndsWith(nameof(PopName.GameConnectFBFailPanel), WindowGame.Shown, StringComparison.Ordinal);
        Assert.False(WaitingManager.Instance.isShowing);

        ConfigurationController.Instance.TestFacebook = TestServiceMood.Good;
        UIManager.Instance.GetOpenedWindow<GameConnectFBFailPanelController>()!.Node.Get<Button>("btn_connect/GreenImage").Click();
        online.Game.Run(1);
        Assert.True(AccountManager.Instance.HasBindFacebook());
    }

    /// <summary>It takes the game from this device, so the first press only asks.</summary>
    [Theory]
    [InlineData("btn_loss/CancelBtn", true)]
    [InlineData("btn_loss/OkBtn", false)]
    public void DisconnectingAsksFirst(string answer, bool isStillConnected)
    {
        FBBtnController.Instance.clickFacebookLogin("settings");
        online.Game.Run(1);
        UIManager.Instance.ClearAllWindows();
        OnlineGame.Coins = 77;
        Press("Setting/BtnFB");
        // The button has only opened the dialog, so the connection must still be there before the
        // answer is clicked.
        Assert.True(AccountManager.Instance.HasBindFacebook());

        UIManager.Instance.GetOpenedWindow<Velmora.AppShell.Dialogs.CommonDialogPanelController>()!.Node.Get<Button>(answer).Click();
        online.Game.Run(3);
        Assert.Equal(isStillConnected, AccountManager.Instance.HasBindFacebook());
        // After cancelling, the 77 coins are still here. After OK they must be gone from the
        // device, so the comparison has to be false.
        Assert.Equal(isStillConnected, OnlineGame.Coins == 77);

        // The guest who comes back has his game, and isn't taken for the one who was connected.
        online.LogIn();
        online.Game.Run(3);
        Assert.Equal((isStillConnected, 77), (AccountManager.Instance.HasBindFacebook(), OnlineGame.Coins));
    }

    /// <summary>
    /// The rows stand on both sides of each limit: level 10 is too low and 11 is enough, two wins
    /// today are too few and three are enough. With both reached, a proposal made just now still
    /// holds the next one back, while an older one or none at all does not.
    /// </summary>
    [Theory]
    [InlineData(10, 3, "0", false)]
    [InlineData(11, 3, null, true)]
    [InlineData(11, 2, null, false)]
    [InlineData(11, 3, "1614834367000", true)]
    [InlineData(11, 3, "now", false)]
    public void ItIsProposedWhenDue(int level, int wonToday, string? last, bool isDue)
    {
        MUserInfoManager.Instance.SetLevel(level);
        Saved.TodayCompleteLevelNumber = wonToday;
        if (last != null)
        {
            // An attribute takes only constants, so the word "now" stands for the time at which
            // the test runs.
            PreferenceStore.Set(FbBingUtils.TimeKey, last == "now" ? $"{Popupbase.GetTimestamp()}" : last);
        }

        Assert.Equal(isDue, FbBingUtils.Check_If_Should_Show_FbBing(checkCompleteLevel: true));
    }

    /// <returns>The coins that he finds there.</returns>
    private int ConnectAs(string person, int coins)
    {
        // The test's Facebook logs in whoever is named here, so this must be set before the click.
        ConfigurationController.Instance.FacebookUser = person;
        FBBtnController.Instance.clickFacebookLogin("settings");
        online.Game.Run(1);
        Assert.Equal(person, StorageManager.Instance.GetStorage<StorageCommon>().FacebookName);
        // Read before the coins are overwritten, so the result is what the connection brought and
        // not what this person leaves behind.
        int found = OnlineGame.Coins;
        OnlineGame.Coins = coins;
        AccountManager.Instance.LogoutWithFacebook(static works => Assert.True(works));
        online.Game.Run(3);
        // Logging out leaves nobody logged in. The device's guest returns here, so the next person
        // starts from the same state as the first.
        online.LogIn();
        online.Game.Run(3);
        return found;
    }

    /// <summary>
    /// Asks the server and not the game, and counts by title, so other letters don't disturb the
    /// number.
    /// </summary>
    private int CountLetters() => online.Server.Call<SListMail>(new CListMail()).Reply.Mails.Count(static mail => mail.MailInfo.Title == "Your name is on the door");

    /// <summary>
    /// The first run gives the settings time to open before their button is clicked, the second
    /// gives time to what the click has begun.
    /// </summary>
    private void Press(string button)
    {
        PopWindowBuilder.Pop(PopName.GameSettingPanel);
        online.Game.Run(.5);
        UIManager.Instance.GetUIWindow<UIWindow>(nameof(PopName.GameSettingPanel))!.Node.Get<Button>(button).Click();
        online.Game.Run(1);
    }
}
