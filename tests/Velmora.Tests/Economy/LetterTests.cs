using Ostrel.Hosting;
using Ostrel.Preferences;
using Ostrel.UI;
using Velmora.AppShell.Waiting;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Machine;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Decoration.Chapters;
using Velmora.Economy.Letters;
using Velmora.Economy.Lives;
using Velmora.Economy.Rewards;
using Velmora.Economy.Wallet;
using Velmora.Net.Calls;
using Velmora.Tests.AppShell;
using Velmora.Tests.Net;
using VornixSDK.Network.API.Protocol;
using File = System.IO.File;

namespace Velmora.Tests.Economy;

public sealed class LetterTests : IDisposable
{
    private readonly OnlineGame game = new(hasServices: true);
    private readonly List<string> pops = [];

    public LetterTests() => game.LogIn();

    private static MUserInfoManager Wallet => MUserInfoManager.Instance;

    private string Preferences => Path.Combine(game.Game.Host.DataFolder, "Preferences");

    public void Dispose() => game.Dispose();

    /// <summary>Then nothing is left that would pass for a part of his game.</summary>
    [Fact]
    public void WithoutANetworkALetterWaits()
    {
        FetchList();
        var letter = game.Server.Call<SListMail>(new CListMail()).Reply.Mails.Single();
        SdkContext.Current.Server = new FakeLine { NetworkStatus = NetworkStatus.NoNetwork };
        MailModel.Instance.ClaimMail(letter);
        Assert.True(MailModel.Instance.HasMails);
        Assert.False(WaitingManager.Instance.isShowing);
        Assert.Empty(StorageManager.Instance.GetStorage<StorageDeco>().CommonData.MailClaims);
    }

    /// <summary>
    /// The game is killed after each step between the player's wish and his gift, with the server's knowledge or without. After the next start
    /// the gift is there once, and never comes again.
    /// </summary>
    [Theory]
    [InlineData("asked", false)]
    [InlineData("asked", true)]
    [InlineData("answer lost", true)]
    [InlineData("granted", true)]
    public void AGiftArrivesOnceWheneverTheGameIsKilled(string moment, bool serverHears)
    {
        string snapshot = Directory.CreateTempSubdirectory("letters-").FullName;
        void Photograph() => Copy(Preferences, snapshot);
        FetchList();
        var letter = game.Server.Call<SListMail>(new CListMail()).Reply.Mails.Single();
        Assert.True(MailModel.Instance.HasMails);

        (game.Server.HasNetwork, game.Server.LosesReplies) = (serverHears, moment == "answer lost");
        if (moment == "granted")
        {
            MailModel.Instance.Granted.Add(_ => Photograph());
        }

        MailModel.Instance.ClaimMail(letter);
        if (moment == "asked")
        {
            Photograph();
        }

        game.Game.Run(.5);
        if (moment == "answer lost")
        {
            Photograph();
        }

        (game.Server.HasNetwork, game.Server.LosesReplies) = (true, false);
        game.Game.Restart();
        Directory.Delete(Preferences, recursive: true);
        Copy(snapshot, Preferences);
        Directory.Delete(snapshot, recursive: true);
        for (int start = 0; start < 3; start++)
        {
            game.Restart();
            game.LogIn();
            FetchList();
            Assert.False(MailModel.Instance.HasMails);
            Assert.Equal((100, 1), (Wallet.GetCoins(), Wallet.GetGoodsCount(GoodsId.Rocket)));
        }
    }

    /// <summary>The answer to his first attempt was lost, so the game asks again by itself while he has the letter open once more.</summary>
    [Fact]
    public void WhatHasComeWhileHeReadsDoesNotComeAgain()
    {
        FetchList();
        var letter = game.Server.Call<SListMail>(new CListMail()).Reply.Mails.Single();
        game.Server.LosesReplies = true;
        MailModel.Instance.ClaimMail(letter);
        game.Game.Run(.5);
        game.Server.LosesReplies = false;
        var open = MailModel.Instance.ShowPopEmailPanel(letter.MailId);
        FetchList();
        Assert.Equal(100, Wallet.GetCoins());

        UIManager.Instance.Back();
        game.Game.Run(.5);
        Assert.Equal((true, 100), (open.IsOver, Wallet.GetCoins()));
        Assert.False(WaitingManager.Instance.isShowing);
    }

    /// <summary>
    /// While the game can't be saved the server must not strike a letter off. When it can, the gifts come at once, though the login has run out meanwhile.
    /// </summary>
    [Fact]
    public void ALetterWaitsUntilItsGiftsCanBeKept()
    {
        FetchList();
        var letter = game.Server.Call<SListMail>(new CListMail()).Reply.Mails.Single();
        PreferenceStore.Save();
        Directory.Delete(Preferences, recursive: true);
        File.WriteAllText(Preferences, "in the way");
        MailModel.Instance.ClaimMail(letter);
        game.Game.Run(.5);
        Assert.Empty(game.Server.Requests.OfType<CClaimMail>());
        Assert.True(MailModel.Instance.HasMails);

        File.Delete(Preferences);
        game.Game.Run(4);
        game.Game.Host.Clock.Advance(TimeSpan.FromHours(2));
        MailModel.Instance.ClaimMail(letter);
        game.Game.Run(.5);
        Assert.Equal(100, Wallet.GetCoins());
        Assert.False(MailModel.Instance.HasMails);
    }

    /// <summary>Its answer got lost, and the player went on with another account: the server would refuse it there.</summary>
    [Fact]
    public void ALetterToAnotherAccountWaitsForThat()
    {
        var claims = StorageManager.Instance.GetStorage<StorageDeco>().CommonData.MailClaims;
        ulong player = StorageManager.Instance.GetStorage<StorageCommon>().PlayerId;
        claims.Add(new StorageMailClaim { MailId = "welcome", PlayerId = player + 1, Goods = { { "1", 70 } } });
        FetchList();
        Assert.Empty(game.Server.Requests.OfType<CClaimMail>());
        Assert.Single(claims);

        claims[0].PlayerId = player;
        FetchList();
        Assert.Equal(70, Wallet.GetCoins());
    }

    /// <summary>What can't be counted any more stays at the most, and what nobody knows is left out; the rest still comes.</summary>
    [Fact]
    public void StrangeGiftsTakeNothingAway()
    {
        var mail = CreateMail("odd", ("coin", uint.MaxValue), ("coin", 7), ("dragon", 3), ("", 1), ("energy_infinite", 5400), ("hammer", 2));
        AnswerWith(mail);
        FetchList();
        Wallet.SetGoodsCount(GoodsId.Coin, 50);
        IReadOnlyList<AddGoodData> lines = [];
        MailModel.Instance.Granted.Add(granted => lines = granted);
        MailModel.Instance.ClaimMail(mail);
        game.Game.Run(.5);

        Assert.Equal("1: 2147483647, 4: 5400, 200: 2", string.Join(", ", lines.OrderBy(line => line.type).Select(line => $"{line.type}: {line.addValue}")));
        Assert.Equal((int.MaxValue, 2), (Wallet.GetCoins(), Wallet.GetGoodsCount(GoodsId.Hammer)));
        Assert.InRange(MLifeManager.Instance.RemainInfiniteSecond, 5390, 5400);
        Assert.DoesNotContain("-1", StorageManager.Instance.GetStorage<StorageTessalyCommonProtect>().Goods.Keys);
    }

    /// <summary>Each opens when the one before has been answered. A list that comes in between changes nothing, and an old one brings nothing back.</summary>
    [Fact]
    public void AnnouncementsComeOneByOne()
    {
        Mail[] all = [CreateMail("first", ("coin", 10)), CreateMail("second", ("coin", 20)), CreateMail("last", ("coin", 40))];
        (all[0].MailType, all[2].MailType) = (Mail.Types.MailType.Announcement, Mail.Types.MailType.Announcement);
        AnswerWith(all);
        MailModel.Instance.MailPopup.Add(pops.Add);
        FetchList();
        Assert.Equal("first", string.Join(' ', pops));

        game.Game.Run(2.1);
        MailModel.Instance.ClaimMail(all[0]);
        MailModel.Instance.RequestMailList();
        game.Game.Run(.5);
        Assert.Equal("first last", string.Join(' ', pops.Distinct()));
        Assert.Equal(10, Wallet.GetCoins());

        FetchList();
        Assert.True(MailModel.Instance.ShowPopEmailPanel("first").IsOver);
        Assert.False(MailModel.Instance.ShowPopEmailPanel("second").IsOver);
        Assert.Equal(10, Wallet.GetCoins());
    }

    /// <summary>The button is there while there are letters. The gift for an update comes first; the back key can't lose what is in a letter.</summary>
    [Fact]
    public void ThePlayerFindsHisLettersAtHome()
    {
        StorageManager.Instance.GetStorage<StorageDeco>().CommonData.HaveUpgradeRewardMail = true;
        Global.SetInitData();
        FirstRoom.Enter(game.Game);
        var button = UIManager.Instance.GetUIWindow<UIWindow>("UIMain")!.Node.Get<Button>("TitleBar/BtnEmail");
        Assert.True(button.Node.IsActive);

        button.Click();
        game.Game.Run(.5);
        UIManager.Instance.Back();
        game.Game.Run(.5);
        Assert.Equal("UIMain GameEmailUpdatePanel", WindowGame.Shown);
        UIManager.Instance.GetUIWindow<UIWindow>("GameEmailUpdatePanel")!.Node.Get<Button>("ClaimButton").Click();
        WaitForGifts();
        Assert.InRange(MLifeManager.Instance.RemainInfiniteSecond, 1780, 1800);

        int coins = Wallet.GetCoins();
        button.Click();
        game.Game.Run(.5);
        Assert.Equal("UIMain GameEmailPanel", WindowGame.Shown);
        UIManager.Instance.Back();
        WaitForGifts();
        Assert.Equal(coins + 100, Wallet.GetCoins());
        Assert.False(button.Node.IsActive);
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>Somebody may be at home before the server knows him, and the letters were asked for in vain a moment ago.</summary>
    [Fact]
    public void LettersComeWithTheLogin()
    {
        game.Server.HasNetwork = false;
        APIManager.Instance.Clear();
        FirstRoom.Enter(game.Game);
        MailModel.Instance.RequestMailList();
        Assert.False(MailModel.Instance.HasMails);

        game.Server.HasNetwork = true;
        game.LogIn();
        Assert.True(MailModel.Instance.HasMails);
    }

    /// <summary>A letter that opens by itself waits until nobody speaks any more. What it brings is shown right after it.</summary>
    [Fact]
    public void ALetterInterruptsNobody()
    {
        var letter = CreateMail("news", ("coin", 10));
        letter.MailType = Mail.Types.MailType.Announcement;
        AnswerWith(letter);
        FirstRoom.Enter(game.Game, isTold: false);
        game.Game.Run(3);
        Assert.Equal("UIMain", WindowGame.Shown);

        game.Game.Host.Window.Press(Key.Escape);
        game.Game.RunUntil(static () => WindowGame.Shown == "UIMain GameEmailPanel");
        int coins = Wallet.GetCoins();
        UIManager.Instance.Back();
        WaitForGifts();
        Assert.Equal(coins + 10, Wallet.GetCoins());
    }

    /// <summary>His counters tell of the gifts when those land there, also of coins that come along with unlimited lives.</summary>
    [Fact]
    public void NoGiftIsCountedBeforeItLands()
    {
        AnswerWith(CreateMail("news", ("coin", 200), ("energy_infinite", 7200)));
        Global.SetInitData();
        Wallet.SetGoodsCount(GoodsId.Life, 4);
        FirstRoom.Enter(game.Game);
        var bar = UIManager.Instance.GetUIWindow<UIWindow>("UIMain")!.Node.Find("TitleBar");
        string Read() => $"{bar.Get<UserInfoBar>().CoinCountText!.Text} coins, {bar.GetAll<LifeSlot>()[0].CountText!.Text} lives";
        Assert.Equal("300 coins, 4 lives", Read());

        MailModel.Instance.ShowPopEmailPanel("");
        game.Game.Run(.5);
        UIManager.Instance.Back();
        game.Game.RunUntil(static () => WindowGame.Shown.Contains("AddGoodsPanel", StringComparison.Ordinal));
        game.Game.Run(1);
        Assert.Equal("300 coins, 4 lives", Read());
        game.Game.RunUntil(static () => WindowGame.Shown == "UIMain");
        Assert.Equal("500 coins,  lives", Read());
    }

    private static void Copy(string from, string to)
    {
        Directory.CreateDirectory(to);
        foreach (string file in Directory.GetFiles(from))
        {
            File.Copy(file, Path.Combine(to, Path.GetFileName(file)), overwrite: true);
        }
    }

    private static Mail CreateMail(string id, params (string Type, uint Value)[] rewards)
    {
        var mail = new Mail { MailId = id, MailType = Mail.Types.MailType.Normal, MailInfo = new Mail.Types.MailInfo { Title = id } };
        mail.Rewards.AddRange(rewards.Select(reward => new Mail.Types.Reward { RewardType = reward.Type, RewardValue = reward.Value }));
        return mail;
    }

    private void AnswerWith(params Mail[] mails)
    {
        game.Server.Answer<CListMail, SListMail>(_ =>
        {
            var reply = new SListMail();
            reply.Mails.AddRange(mails);
            return (ErrorCode.Success, reply);
        });
        game.Server.Answer<CClaimMail, SClaimMail>(request => (ErrorCode.Success, new SClaimMail { MailId = request.MailId }));
    }

    private void FetchList()
    {
        game.Game.Run(2.1);
        MailModel.Instance.RequestMailList();
        game.Game.Run(.5);
    }

    private void WaitForGifts()
    {
        game.Game.RunUntil(static () => WindowGame.Shown.Contains("AddGoodsPanel", StringComparison.Ordinal));
        game.Game.RunUntil(static () => WindowGame.Shown == "UIMain");
    }
}
