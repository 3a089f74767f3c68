/*
 * Tests what becomes of a game when its player disconnects from Facebook. The constructor leaves
 * Anna connected at the desk with 9000 coins, and each test goes on from there, some with a second
 * machine on the same server. Disconnecting must first bring her last coins and purchases to the
 * server, then leave a copy of the game behind for a guest. Most tests therefore disconnect, play
 * as a guest or connect again, and compare the open window and the coins; a window other than Home
 * at the end means that a question was asked which should not have been.
 */
using Ostrel.Preferences;
using Ostrel.UI;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Sound;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Net.Account;
using Velmora.Social.Facebook;
using Velmora.Social.Options;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Household;

/// <summary>Anna has connected at the desk, leaves, and somebody else goes on there.</summary>
public sealed class DisconnectTests : IDisposable
{
    private const string Home = "UIChapterSelect";
    private const string Question = "ProfileSelectPanel";
    private const string CoinPack = "velmora.coins1";

    private readonly Machine desk = new();

    public DisconnectTests()
    {
        desk.Play();
        desk.Connect();
        desk.Coins = 9000;
    }

    public void Dispose() => desk.Dispose();

    /// <summary>She is asked only if somebody has played as a guest since then, and about no game a second time.</summary>
    [Fact]
    public void TheGuestHasAGameOfHisOwn()
    {
        ulong anna = GetPlayer();
        Disconnect();
        desk.Play();
        // The guest starts with a copy of her 9000 coins, but under a player id of his own.
        Assert.Equal((Home, 9000), (desk.Shown, desk.Coins));
        Assert.NotEqual(anna, GetPlayer());

        desk.Connect();
        // He hasn't changed the copy, so she gets her game back without a question.
        Assert.Equal((Home, 9000, anna), (desk.Shown, desk.Coins, GetPlayer()));
        desk.Coins = 9500;
        Disconnect();
        desk.Play();
        // Now the guest's game differs from her 9500, which makes the question necessary.
        desk.Coins = 3;
        desk.Close();
        desk.Connect();
        Assert.EndsWith(Question, desk.Shown, StringComparison.Ordinal);
        desk.Click(Question, "BgImage0/GreenImage");
        desk.Run(4);
        Assert.Equal((9500, anna), (desk.Coins, GetPlayer()));

        // Gives the game time to upload her decision before she leaves again.
        desk.Run(12);
        Disconnect();
        desk.Play();
        // The guest finds his own 3 coins again, not a new copy of her 9500.
        Assert.Equal((Home, 3), (desk.Shown, desk.Coins));
        desk.Connect();
        // She has already decided against the game with 3 coins, so connecting goes straight to
        // Home.
        Assert.Equal((Home, 9500), (desk.Shown, desk.Coins));
    }

    /// <summary>Her other machine, which has been offline meanwhile, knows nothing of the game that she has given up.</summary>
    [Fact]
    public void WhatSheHasDecidedHoldsWhenSheGoesOnElsewhere()
    {
        desk.Close();
        using var sofa = new Machine(desk);
        sofa.Connect();
        // From here on the 9100 coins exist only at the sofa, while the server still has 9000.
        sofa.Line.HasNetwork = false;
        sofa.Coins = 9100;
        sofa.Close();
        desk.Play();
        Disconnect();
        desk.Play();
        desk.Coins = 3;
        desk.Close();
        desk.Connect();
        // She drops the guest's 3 coins for the server's 9000, without knowing of the 9100.
        desk.Click(Question, "BgImage0/GreenImage");
        desk.Run(12);
        Disconnect();
        sofa.Line.HasNetwork = true;
        sofa.Play();
        // The sofa needs this time to upload its 9100. Were its game taken for one that she has
        // given up, the desk would not get them below.
        sofa.Run(12);
        desk.Play();
        desk.Connect();
        Assert.Equal((Home, 9100), (desk.Shown, desk.Coins));
    }

    /// <summary>Both his machines begin with the copy of her game that he has taken along, and he goes on with it on one of them only.</summary>
    [Fact]
    public void BenIsNotAskedAboutTheCopyOfAnnasGame()
    {
        Disconnect();
        desk.Play();
        // Ben's account has no game yet, so the copy with 9000 coins becomes his.
        ConnectAsBen();
        desk.Line.HasNetwork = false;
        // The 9200 stay on this machine until the network is back.
        desk.Coins = 9200;
        using var sofa = new Machine(desk, "Ben");
        sofa.Play();
        sofa.Coins = 5;
        sofa.Close();
        sofa.Connect();
        // He gives up the 5 coins for the copy that his account holds, and changes nothing in it
        // afterwards.
        sofa.Click(Question, "BgImage0/GreenImage");
        sofa.Run(12);
        sofa.Close();
        desk.Line.HasNetwork = true;
        // Long enough for the desk to hear that the account was opened elsewhere, which brings up
        // the dialog clicked next.
        desk.Run(30);
        desk.Click("CommonDialogPanel", "btn_connect/OkBtn");
        desk.Run(4);
        desk.Click("UILogin", "BtnPlaygame");
        desk.Run(4);
        // Only the desk's game has gone on from the shared copy, so its 9200 win without a
        // question.
        Assert.Equal((Home, 9200), (desk.Shown, desk.Coins));
    }

    /// <summary>She has gone on at the sofa by the time that somebody opens the game at the desk.</summary>
    [Fact]
    public void TheGuestsGameIsTheOneThatSheHasLeft()
    {
        Disconnect();
        using var sofa = new Machine(desk);
        sofa.Connect();
        sofa.Coins = 9900;
        sofa.Close();
        desk.Play();
        // The desk never connects again here, so the 9900 from the sofa must not show up in the
        // guest's copy.
        Assert.Equal((Home, 9000), (desk.Shown, desk.Coins));
    }

    /// <summary>Whatever keeps the last moments of play from the server just then.</summary>
    [Theory]
    [InlineData("an upload is on its way")]
    [InlineData("uploads fail")]
    [InlineData("answers get lost")]
    [InlineData("the login has run out")]
    [InlineData("the login is being renewed")]
    [InlineData("the server has forgotten who is logged in")]
    public void TheServerGetsAllBeforeItGoesHere(string trouble)
    {
        // Gets the 9000 coins to the server first, so that the trouble below hits only the 9700.
        desk.Run(12);
        // With 3 at the start, the test failures-- > 0 holds for three calls (3, 2, 1) and fails
        // from the fourth on, so the trouble ends by itself while the player waits.
        int failures = 3;
        switch (trouble)
        {
            case "an upload is on its way":
                desk.Do(static () => StorageManager.Instance.UploadSoon());
                break;
            case "uploads fail":
                desk.Line.Answer<CUpdateProfile, SUpdateProfile>(upload =>
                    failures-- > 0 ? (ErrorCode.HttpError, new SUpdateProfile()) : desk.Line.Call<SUpdateProfile>(upload));
                break;
            case "answers get lost":
                // The count goes down only where isAnswered is true, so a request that is just
                // setting out uses up none of the three losses.
                desk.Line.Watch = (_, isAnswered) => desk.Line.LosesReplies = isAnswered && failures-- > 0;
                break;
            case "the login has run out":
                desk.Do(() => desk.Game.Host.Clock.Advance(TimeSpan.FromHours(2)));
                break;
            case "the login is being renewed":
                desk.Line.Answer<CLogin, SLogin>(login => failures-- > 0 ? (ErrorCode.HttpError, new SLogin()) : desk.Line.Call<SLogin>(login));
                // The login must have been noticed as expired before she disconnects. The clock
                // makes it run out, the heartbeat lets the game find that out, and the failing
                // answers above keep the renewal from finishing at once.
                desk.Do(() => desk.Game.Host.Clock.Advance(TimeSpan.FromHours(2)));
                desk.Do(() => SdkContext.Current.Server.Send<SHeartBeat>(new CHeartBeat()));
                desk.RunUntil(static () => SdkContext.Current.Server.LoginStatus == LoginStatus.TOKEN_EXPIRED);
                break;
            default:
                // Takes the last case of the theory, the one in which the server has forgotten the
                // logins.
                desk.Line.Forget(onlyLogins: true);
                break;
        }

        desk.Coins = 9700;
        Disconnect();
        // The machine has its copy either way; only connecting again shows what the server got.
        desk.Connect();
        Assert.Equal((Home, 9700), (desk.Shown, desk.Coins));
    }

    /// <summary>Else the next one at this computer would get it, or nobody.</summary>
    [Theory]
    [InlineData(ErrorCode.HttpError, 9500)]
    [InlineData(ErrorCode.PaymentVerifyError, 9000)]
    public void WhatIsPaidForArrivesBefore(ErrorCode code, int coins)
    {
        int failures = 2;
        // With HttpError the first two calls fail and the third reaches the server, so the pack
        // adds its 500 to the 9000. With any other code no call ever gets there: the coins stay at
        // 9000, and disconnecting must succeed all the same.
        desk.Line.Answer<CVerifyPayment, SVerifyPayment>(payment =>
            failures-- > 0 || code != ErrorCode.HttpError ? (code, new SVerifyPayment()) : desk.Line.Call<SVerifyPayment>(payment));
        desk.Buy(CoinPack);
        // Nothing is paid out yet, so the coins checked at the end must have come while
        // disconnecting or later.
        Assert.Equal(9000, desk.Coins);
        Disconnect();
        desk.Connect();
        Assert.Equal(coins, desk.Coins);
    }

    /// <summary>The server has verified it, the answer got lost, and the data folder that is brought back knows nothing of that.</summary>
    [Fact]
    public void WhatOnlyTheServerKnowsOfArrivesBefore()
    {
        // The copy lies beside the data folder and is taken while the game is closed, before the
        // purchase.
        string folder = Path.Combine(desk.Game.Host.DataFolder, "Preferences"), copy = folder + ".old";
        desk.Run(12);
        desk.Close();
        Directory.CreateDirectory(copy);
        Array.ForEach(Directory.GetFiles(folder), file => System.IO.File.Copy(file, Path.Combine(copy, Path.GetFileName(file))));
        desk.Play();
        desk.Line.Answer<CVerifyPayment, SVerifyPayment>(payment =>
        {
            // The server does its work, and only its answer is replaced by an error.
            desk.Line.Call<SVerifyPayment>(payment);
            return (ErrorCode.HttpError, new SVerifyPayment());
        });
        desk.Buy(CoinPack);
        desk.Close();
        Directory.Delete(folder, recursive: true);
        // From here on nothing on this machine tells of the purchase.
        Directory.Move(copy, folder);

        desk.Line.Answer<CVerifyPayment, SVerifyPayment>(null);
        // Keeps the start of the game from finding the open payment, so that it is left for the
        // disconnect to fetch.
        desk.Line.Answer<CListUnfulfilledPayments, SListUnfulfilledPayments>(static _ => (ErrorCode.HttpError, new SListUnfulfilledPayments()));
        desk.Play();
        Assert.Equal(9000, desk.Coins);
        desk.Line.Answer<CListUnfulfilledPayments, SListUnfulfilledPayments>(null);
        Disconnect();
        desk.Connect();
        Assert.Equal(9500, desk.Coins);
    }

    /// <summary>The game that stays here has it, too. But it goes along into no other account.</summary>
    [Fact]
    public void WhatAnnaHasBoughtIsNotGivenToBen()
    {
        using var sofa = new Machine(desk, "Ben");
        // Gives Ben's account a game of its own with 10 coins, which the desk meets later.
        sofa.Connect();
        sofa.Coins = 10;
        sofa.Close();
        desk.Buy(CoinPack);
        Disconnect();
        desk.Play();
        Assert.Equal(9500, desk.Coins);
        ConnectAsBen();
        // Nobody has played on with the copy, so Ben gets his 10 coins without a question and
        // without the 500 that Anna bought.
        Assert.Equal(10, desk.Coins);
    }

    /// <summary>He begins at once, before the server has offered him the copy of her game, and doesn't want that.</summary>
    [Fact]
    public void WhoGivesUpHerCopyDoesNotGetWhatSheHasBought()
    {
        desk.Buy(CoinPack);
        desk.Run(12);
        Disconnect();
        // Without the network he starts from the copy on the machine, purchase included, and makes
        // it his own by changing it to 20 coins.
        desk.Line.HasNetwork = false;
        desk.Play();
        desk.Coins = 20;
        desk.Close();
        desk.Line.HasNetwork = true;
        desk.Play();
        // Keeps the game on this machine. A purchase handed out once more would show as 520 coins.
        desk.Click(Question, "BgImage1/GreenImage");
        desk.Run(4);
        Assert.Equal((Home, 20), (desk.Shown, desk.Coins));
    }

    /// <summary>Nobody else has come into the room.</summary>
    [Fact]
    public void WhatWasSilentStaysSilent()
    {
        desk.Do(static () =>
        {
            PopWindowBuilder.Pop(PopName.GameSettingPanel);
            var settings = UIManager.Instance.GetOpenedWindow<GameSettingPanelController>()!.Node;
            // Turns off what is on show in the settings, through the same toggles that a player
            // uses.
            Array.ForEach([.. settings.GetAll<Toggle>(withInactive: false)], static toggle => toggle.IsOn = false);
        });
        ChooseDisconnect();
        desk.RunUntil(static () => !AccountManager.Instance.HasBindFacebook());
        desk.Run(1);
        // A missing reminder key would read as 1, so the 0 proves that the key has outlived the
        // disconnect.
        Assert.Equal((true, true, 0), ReadSwitches());
        desk.Play();
        // Starting the game as a guest must not reset the switches either.
        Assert.Equal((true, true, 0), ReadSwitches());

        (bool, bool, int) ReadSwitches() =>
            desk.Do(static () => (AudioManager.MusicClose, AudioManager.SoundClose, PreferenceStore.GetInt(Switches.RemindersKey, 1)));
    }

    /// <summary>While she waits she hears that her game was opened elsewhere, and goes on with it here.</summary>
    [Fact]
    public void WhoHasGoneOnPlayingStaysConnected()
    {
        using var sofa = new Machine(desk);
        desk.Coins = 9700;
        desk.Do(static () => PopWindowBuilder.Pop(PopName.GameSettingPanel));
        // The disconnect gets no answer, so it is still waiting when the sofa logs in.
        desk.Line.IsSilent = true;
        ChooseDisconnect();
        desk.Run(.5);
        desk.Line.IsSilent = false;
        sofa.Connect();
        // The answer to this heartbeat tells the desk that the account is in use elsewhere.
        desk.Do(static () => SdkContext.Current.Server.Send<SHeartBeat>(new CHeartBeat()));
        desk.RunUntil(static () => UIManager.Instance.GetOpenedWindow<CommonDialogPanelController>() != null);
        desk.Run(1);
        desk.Click("CommonDialogPanel", "btn_connect/OkBtn");
        desk.Run(4);
        desk.Click("UILogin", "BtnPlaygame");
        // Longer than the 61 seconds that TryDisconnect allows, so a disconnect that was still
        // pending would have shown its effect by now.
        desk.Run(70);
        Assert.Equal((Home, 9700, true), (desk.Shown, desk.Coins, desk.Do(static () => AccountManager.Instance.HasBindFacebook())));
    }

    [Fact]
    public void WhoCanNotReachTheServerKeepsHisGame()
    {
        // No upload ever succeeds, so the disconnect has to give up and report false, leaving both
        // the coins and the account in place.
        desk.Line.Answer<CUpdateProfile, SUpdateProfile>(static _ => (ErrorCode.HttpError, new SUpdateProfile()));
        desk.Coins = 9700;
        Assert.False(TryDisconnect());
        Assert.Equal((9700, true), (desk.Coins, desk.Do(static () => AccountManager.Instance.HasBindFacebook())));
    }

    /// <summary>
    /// Needs the settings window to be open. The first click must open the dialog at once, because
    /// the second line looks for it in the same step.
    /// </summary>
    private void ChooseDisconnect() => desk.Do(static () =>
    {
        UIManager.Instance.GetOpenedWindow<GameSettingPanelController>()!.Node.Get<Button>("Setting/BtnFB").Click();
        UIManager.Instance.GetOpenedWindow<CommonDialogPanelController>()!.Node.Get<Button>("btn_loss/OkBtn").Click();
    });

    /// <summary>
    /// Changes the configured Facebook user before the login that reads it. A question that comes
    /// up is left open for the caller.
    /// </summary>
    private void ConnectAsBen()
    {
        desk.Do(static () =>
        {
            ConfigurationController.Instance.FacebookUser = "Ben";
            FBBtnController.Instance.clickFacebookLogin("settings");
        });
        desk.Run(3);
    }

    /// <summary>
    /// For tests in which leaving must work: a refusal fails the test here, not later at the coins.
    /// </summary>
    private void Disconnect()
    {
        Assert.True(TryDisconnect());
        desk.Run(2);
    }

    /// <summary>
    /// Returns the answer that the logout gives to its callback. That comes only while the game
    /// runs on, hence the wait; no answer within 61 seconds is an error of its own, different from
    /// a refusal.
    /// </summary>
    private bool TryDisconnect()
    {
        bool? works = null;
        desk.Do(() => AccountManager.Instance.LogoutWithFacebook(answer => works = answer));
        desk.RunUntil(() => works != null, atMost: 61);
        return works ?? throw new TimeoutException("The player waits for more than a minute.");
    }

    private ulong GetPlayer() => desk.Do(static () => StorageManager.Instance.GetStorage<StorageCommon>().PlayerId);
}
