using Ostrel.Hosting;
using Velmora.AppShell.Positions;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Announcements;
using Velmora.ClientCore.Announcements.Events;
using Velmora.ClientCore.Storage;
using Velmora.Decoration.Chapters;
using Velmora.Economy.DailyBonus;
using Velmora.Economy.Wallet;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Household;

/// <summary>One player, two computers, one server: he finds his game wherever he goes on.</summary>
public sealed class TwoMachinesTests : IDisposable
{
    private const string Home = "UIChapterSelect";
    private const string Question = "ProfileSelectPanel";
    private const string Notice = "CommonDialogPanel";
    private const string CoinPack = "velmora.coins1";

    private readonly Machine desk = new();
    private readonly Machine sofa;

    public TwoMachinesTests()
    {
        sofa = new Machine(desk);
        desk.Connect();
        desk.Coins = 100;
        desk.Close();
        sofa.Connect();
    }

    public void Dispose()
    {
        sofa.Dispose();
        desk.Dispose();
    }

    /// <summary>What he has done in the last moment before he closes the window is there, too.</summary>
    [Fact]
    public void WhoPlaysInTurnsIsNeverAsked()
    {
        Assert.Equal((Home, 100), (sofa.Shown, sofa.Coins));
        for (int evening = 0; evening < 3; evening++)
        {
            sofa.Coins += 5;
            sofa.Close();
            desk.Play();
            Assert.Equal((Home, sofa.Coins), (desk.Shown, desk.Coins));
            desk.Run(40);
            Assert.Equal(Home, desk.Shown);
            desk.Coins += 7;
            desk.Close();
            sofa.Play();
            Assert.Equal((Home, desk.Coins), (sofa.Shown, sofa.Coins));
        }

        Assert.Empty(desk.Game.Host.Errors.Concat(sofa.Game.Host.Errors));
    }

    /// <summary>Lives that come back, a room that opens, a talk, a notice: all that is no game that he could lose.</summary>
    [Fact]
    public void WhoHasOnlyLookedInIsNotAsked()
    {
        sofa.Do(static () =>
        {
            Global.DebugSetChapterFinished(Global.GetFirstChapterID());
            MUserInfoManager.Instance.SetLevel(35);
            MUserInfoManager.Instance.AddEnergy(-3, TessalyPos.Debug);
            BonusCalendar.Collect(BonusCalendar.Open(out _));
        });
        sofa.Close();
        desk.Play();
        sofa.Line.HasNetwork = false;
        sofa.Do(() => sofa.Game.Host.Clock.Advance(TimeSpan.FromHours(1)));
        sofa.Play();
        Assert.DoesNotContain("GameDailyAwardPanel", sofa.Shown, StringComparison.Ordinal);
        for (int i = 0; i < 8; i++)
        {
            sofa.Run(3);
            sofa.Do(() => sofa.Windows.Press(Key.Escape));
        }

        sofa.Close();
        desk.Coins = 1234;
        desk.Close();
        sofa.Line.HasNetwork = true;
        sofa.Play();
        Assert.DoesNotContain(Question, sofa.Shown, StringComparison.Ordinal);
        Assert.Equal(1234, sofa.Coins);
    }

    /// <summary>Whether he closes the window at the thanks, or the computer fails in that moment.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhatWasBoughtIsThereAtOnce(bool isClosed)
    {
        sofa.Buy(CoinPack);
        if (isClosed)
        {
            sofa.Close();
        }

        desk.Play();
        Assert.Equal((Home, 600), (desk.Shown, desk.Coins));
    }

    /// <summary>What was paid for, and what the server has struck off, is his in either game, once. He is asked once, also if he has looked at his other machine first.</summary>
    [Theory]
    [InlineData("purchase", false)]
    [InlineData("purchase", true)]
    [InlineData("letter", false)]
    [InlineData("letter", true)]
    [InlineData("letter without an answer", false)]
    [InlineData("letter without an answer", true)]
    public void WhatCanNotComeTwiceGoesAlong(string gift, bool hasLookedElsewhere)
    {
        // The sofa starts behind a line that keeps the server's game from it.
        sofa.Line.Answer<CGetProfile, SGetProfile>(static _ => (ErrorCode.HttpError, new SGetProfile()));
        sofa.Line.Answer<CUpdateProfile, SUpdateProfile>(static _ => (ErrorCode.HttpError, new SUpdateProfile()));
        sofa.Play();
        int coins = sofa.Coins;
        if (gift == "purchase")
        {
            sofa.Buy(CoinPack);
        }
        else
        {
            if (gift != "letter")
            {
                sofa.Line.Answer<CClaimMail, SClaimMail>(claim =>
                {
                    sofa.Line.Call<SClaimMail>(claim);
                    return (ErrorCode.HttpError, new SClaimMail());
                });
            }

            sofa.TakeLetter("welcome");
        }

        int count = gift == "purchase" ? 500 : 100;
        Assert.Equal(gift.EndsWith("answer", StringComparison.Ordinal) ? coins : coins + count, sofa.Coins);
        sofa.Line.Answer<CClaimMail, SClaimMail>(null);
        sofa.Close();
        desk.Play();
        desk.Coins = hasLookedElsewhere ? 900 : 1000;
        desk.Close();

        sofa.Line.Answer<CGetProfile, SGetProfile>(null);
        sofa.Line.Answer<CUpdateProfile, SUpdateProfile>(null);
        sofa.Play();
        if (hasLookedElsewhere)
        {
            desk.Play();
            desk.Coins = 1000;
            desk.Close();
            sofa.Run(40);
        }

        sofa.Click(Question, "BgImage0/GreenImage");
        sofa.Run(4);
        sofa.AskForLetters();
        Assert.Equal((Home, 1000 + count), (sofa.Shown, sofa.Coins));
        sofa.Close();
        desk.Play();
        Assert.Equal((Home, 1000 + count), (desk.Shown, desk.Coins));
    }

    /// <summary>Both have moved on, and by equally many changes. Whichever game he takes, what he has bought is in it.</summary>
    [Theory]
    [InlineData(0, 620)]
    [InlineData(1, 590)]
    public void WhoHasPlayedOnBothChooses(int choice, int coins)
    {
        sofa.Line.HasNetwork = false;
        sofa.Coins = 90;
        sofa.Run(2);
        desk.Play();
        desk.Coins = 120;
        desk.Buy(CoinPack);
        desk.Close();
        sofa.Line.HasNetwork = true;
        sofa.Play();
        Assert.EndsWith(Question, sofa.Shown, StringComparison.Ordinal);
        sofa.Click(Question, $"BgImage{choice}/GreenImage");
        sofa.Run(3);
        Assert.Equal((Home, coins), (sofa.Shown, sofa.Coins));

        // The other one is not asked about what is decided.
        sofa.Close();
        desk.Play();
        Assert.Equal((Home, coins), (desk.Shown, desk.Coins));
    }

    /// <summary>While he is asked which game to keep he looks at his other machine first, and buys something there.</summary>
    /// <param name="button">Who connects only now has played as a guest until then.</param>
    [Theory]
    [InlineData("BtnPlaygame")]
    [InlineData("BtnFb")]
    public void WhoPlaysElsewhereBeforeHeChoosesLosesNothing(string button)
    {
        using var guest = new Machine(desk);
        var here = button == "BtnFb" ? guest : sofa;
        here.Line.HasNetwork = false;
        here.Play();
        here.Coins = 90;
        here.Close();
        desk.Play();
        desk.Coins = 120;
        desk.Close();
        here.Line.HasNetwork = true;
        here.Play(button);
        Assert.EndsWith(Question, here.Shown, StringComparison.Ordinal);
        desk.Play();
        desk.Buy(CoinPack);
        desk.Close();
        here.Run(40);
        here.Click(Question, "BgImage0/GreenImage");
        here.Run(4);
        Assert.Equal((Home, 620, LoginStatus.LOGIN), (here.Shown, here.Coins, here.Do(static () => SdkContext.Current.Server.LoginStatus)));
    }

    /// <summary>Also when the title had already gone on by then, or a server always says so.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhoseGameIsOpenedElsewhereHearsOfItBehindTheTitle(bool isAlwaysSo)
    {
        sofa.Start();
        if (isAlwaysSo)
        {
            sofa.Line.Answer<CGetProfile, SGetProfile>(static _ => (ErrorCode.RefreshTokenExpireError, new SGetProfile()));
        }

        sofa.Do(() => sofa.Windows.Click(UIManager.Instance.GetUIWindow<UIWindow>("UILogin")!.Node.Find("BtnPlaygame")));
        if (!isAlwaysSo)
        {
            sofa.Do(static () => EventManager.Instance.Trigger<AccountLoginOtherDeviceEvent>().Trigger());
        }

        sofa.Run(4);
        Assert.Equal($"{Home} {Notice}", sofa.Shown);
    }

    /// <summary>Behind the title lies a room of the game until now already, so he begins anew.</summary>
    /// <param name="seconds">How long it has lain there.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(.2)]
    public void WhoIsOnHisWayHomeWhenHisNewerGameComesIsTold(double seconds)
    {
        desk.Play();
        desk.Coins = 150;
        desk.Close();
        var newer = desk.Line.Call<SGetProfile>(new CGetProfile()).Reply.Profile;
        sofa.Line.IsSilent = true;
        sofa.Start();
        sofa.Do(() => sofa.Windows.Click(UIManager.Instance.GetUIWindow<UIWindow>("UILogin")!.Node.Find("BtnPlaygame")));
        sofa.RunUntil(static () => UIManager.Instance.GetUIWindow<UIWindow>(Home) != null);
        sofa.Run(seconds);
        sofa.Do(() => StorageManager.Instance.OnServerProfileConfict(newer, callback: null));
        sofa.Run(1);
        Assert.Equal(($"{Home} {Notice}", 150), (sofa.Shown, sofa.Coins));
    }

    /// <summary>On a slow line he is at home before the server knows that he plays here now.</summary>
    [Fact]
    public void WhoIsJustLoggingInIsNotSentBack()
    {
        sofa.Line.IsSilent = true;
        sofa.Play();
        sofa.Run(6);
        Assert.Equal(Home, sofa.Shown);
        sofa.Do(static () => EventManager.Instance.Trigger<AccountLoginOtherDeviceEvent>().Trigger());
        sofa.Run(1);
        Assert.Equal(Home, sofa.Shown);
    }

    /// <summary>He hears of it at home, in whatever moment on the way into a level it is noticed.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(12)]
    [InlineData(25)]
    [InlineData(60)]
    public void ALoginElsewhereIsNeverMissed(int frames)
    {
        sofa.Do(static () => GameBase.Instance.SwitchScene(GameBase.Scenes.Game));
        sofa.Run(frames / 60d);
        sofa.Do(static () => EventManager.Instance.Trigger<AccountLoginOtherDeviceEvent>().Trigger());
        sofa.RunUntil(static () => GameBase.InGame && !GameBase.Instance.IsSwitching);
        Assert.DoesNotContain(Notice, sofa.Shown, StringComparison.Ordinal);
        sofa.Do(static () => GameBase.Instance.SwitchScene(GameBase.Scenes.Home));
        sofa.RunUntil(static () => !GameBase.InGame && !GameBase.Instance.IsSwitching);
        sofa.Run(1);
        Assert.EndsWith(Notice, sofa.Shown, StringComparison.Ordinal);
    }
}
