using Ostrel.Preferences;
using Ostrel.Scenes;
using Ostrel.UI;
using Velmora.AppShell.Dialogs;
using Velmora.AppShell.Services;
using Velmora.AppShell.Waiting;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Utilities;
using Velmora.Economy.Shop;
using Velmora.Economy.Wallet;
using Velmora.Net.Purchases;
using Velmora.Tests.AppShell;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Economy;

public sealed class PurchaseTests : IDisposable
{
    /// <summary>1000 coins, an hour of lives, 3 rockets and 2 bombs.</summary>
    private const string Pack = "velmora.pack1";

    private readonly KillableShop shop = new();

    private static StorageCommon Common => StorageManager.Instance.GetStorage<StorageCommon>();

    private static (int Coins, int Rockets, int Bombs, ulong Cents, uint Purchases) Possessions => (
        KillableShop.Coins,
        MUserInfoManager.Instance.GetGoodsCount(GoodsId.Rocket),
        MUserInfoManager.Instance.GetGoodsCount(GoodsId.Bomb),
        Common.RevenueUSDCents,
        Common.RevenueCount);

    public void Dispose() => shop.Dispose();

    /// <summary>Wherever the game is killed, the next start brings what was paid for, once.</summary>
    [Theory]
    [InlineData("CPreparePayment", 0)]
    [InlineData("CPreparePayment answered", 0)]
    [InlineData("store asked", 0)]
    [InlineData("paid", 1)]
    [InlineData("receipt saved", 1)]
    [InlineData("CVerifyPayment", 1)]
    [InlineData("CVerifyPayment answered", 1)]
    [InlineData("giving", 1)]
    [InlineData("given", 1)]
    [InlineData(KillableShop.HalfSaved, 1)]
    [InlineData("confirming", 1)]
    [InlineData("confirmed", 1)]
    [InlineData("CFulfillPayment", 1)]
    [InlineData("CFulfillPayment answered", 1)]
    public void AKilledPurchaseArrivesOnce(string step, int times)
    {
        ulong cents = (ulong)(ShopPackageInfo.TryRead(PurchasedGoods.TryGetRow(Pack)!)!.Price * 100);
        foreach (var mood in new[] { TestStoreMood.Good, TestStoreMood.DeliversTwice })
        {
            ConfigurationController.Instance.TestStore = mood;
            var before = Possessions;
            Assert.True(shop.BuyAndKill(Pack, step), string.Join(", ", shop.Steps));
            for (int visits = 0; visits < 3; visits++)
            {
                shop.ComeHome();
            }

            shop.Restart();
            shop.ComeHome();
            var expected = (before.Coins + 1000 * times, before.Rockets + 3 * times, before.Bombs + 2 * times, before.Cents + cents * (ulong)times, before.Purchases + (uint)times);
            Assert.Equal(expected, Possessions);
            Assert.False(IAPManager.Instance.IsProductAlreadyOwned(Pack));
        }
    }

    /// <summary>Money that is paid while the server is silent, or that the store tells of late, waits for the player at home.</summary>
    [Theory]
    [InlineData(TestStoreMood.Good, "CVerifyPayment", PurchaseFailureReason.Unknown)]
    [InlineData(TestStoreMood.DeliversLate, "", PurchaseFailureReason.ExistingPurchasePending)]
    public void WhatIsPaidForArrivesLater(TestStoreMood mood, string failing, PurchaseFailureReason reason)
    {
        ConfigurationController.Instance.TestStore = mood;
        shop.Online.Server.Watch += (request, isAnswered) => shop.Online.Server.LosesReplies = request == failing || (shop.Online.Server.LosesReplies && !isAnswered);
        int before = KillableShop.Coins;
        shop.Buy("velmora.coins1");
        Assert.Equal([(false, reason)], shop.Results);

        shop.Online.Server.LosesReplies = false;
        failing = "";
        shop.Online.Game.Run(30);
        Assert.Equal(before, KillableShop.Coins);
        Assert.True(IAPManager.Instance.IsProductAlreadyOwned("velmora.coins1"));

        // He isn't asked to pay again.
        shop.Buy("velmora.coins1");
        Assert.Equal(before + 500, KillableShop.Coins);
        Assert.Single(shop.Results);
        shop.Buy("velmora.coins1");
        Assert.Equal(before + (mood == TestStoreMood.Good ? 1000 : 500), KillableShop.Coins);
    }

    [Fact]
    public void WhoDoesNotPayGetsNothing()
    {
        int before = KillableShop.Coins;
        shop.Answer = DialogAnswer.Cancel;
        shop.Buy("velmora.coins1");
        shop.Answer = DialogAnswer.Ok;
        ConfigurationController.Instance.TestStore = TestStoreMood.Fails;
        shop.Buy("velmora.coins1");
        shop.Online.Server.HasNetwork = false;
        shop.Buy("velmora.coins1");
        shop.Online.Server.HasNetwork = true;
        shop.ComeHome();

        Assert.Equal([PurchaseFailureReason.UserCancelled, PurchaseFailureReason.PaymentDeclined, PurchaseFailureReason.Unknown], shop.Results.Select(result => result.Reason));
        Assert.Equal(before, KillableShop.Coins);
    }

    /// <summary>Until the store has answered nobody else uncovers the screen, and then it is free.</summary>
    [Fact]
    public void ThePlayerWaitsForHisOwnPurchase()
    {
        ConfigurationController.Instance.TestStore = TestStoreMood.Waits;
        int before = KillableShop.Coins;
        shop.Buy("velmora.coins1");
        shop.ComeHome();
        Assert.True(WaitingManager.Instance.isShowing);
        shop.Online.Game.Run(10);
        Assert.Equal((before + 500, false), (KillableShop.Coins, WaitingManager.Instance.isShowing));
    }

    /// <summary>The server has taken so long that he has gone on to something else. The store must not ask him in the middle of that.</summary>
    [Fact]
    public void WhoeverDoesNotWaitAnyMoreIsNotAsked()
    {
        shop.Answer = null;
        shop.Online.Server.Watch = static (request, _) =>
        {
            if (request == nameof(CPreparePayment))
            {
                WaitingManager.Instance.CloseWindow(closeImmediate: true);
            }
        };
        PurchaseProcess.PurchaseProduct("velmora.coins1", PurchaseProcess.OnPurchased);
        shop.Online.Game.Run(1);
        Assert.Equal(("", false), (WindowGame.Shown, IAPManager.Instance.isPurchaseInProgress));
    }

    /// <summary>He has its goods already, from a copy of the game of the one who has bought it, and gives up the game in which it is his own.</summary>
    [Fact]
    public void APurchaseIsHisOwnInWhicheverGameHeKeeps()
    {
        shop.Buy("velmora.coins1");
        var (transaction, product) = Common.DeliveredProducts.Single();
        var other = new StorageCommon();
        other.DeliveredProducts.Add(transaction, product);
        Common.DeliveredProducts.Clear();
        int coins = KillableShop.Coins;
        IAPManager.Instance.BringOver(other);
        Assert.Equal((product, coins), (Common.DeliveredProducts.GetValueOrDefault(transaction), KillableShop.Coins));
    }

    /// <summary>However long he thinks about it, he gets at once what he has paid for.</summary>
    [Fact]
    public void WhoeverTakesHisTimeToPayIsNotForgotten()
    {
        int before = KillableShop.Coins;
        shop.Answer = null;
        shop.Buy("velmora.coins1");
        shop.Online.Game.Run(200);
        UIManager.Instance.GetOpenedWindow<CommonDialogPanelController>()!.Node.Get<Button>("btn_connect2/OkBtn").Click();
        shop.Online.Game.Run(1);
        Assert.Equal((before + 500, false), (KillableShop.Coins, WaitingManager.Instance.isShowing));
    }

    /// <summary>Whatever he answers to the two questions, nothing is left to be waited for.</summary>
    [Theory]
    [InlineData("CancelBtn", 0)]
    [InlineData("OkBtn", 500)]
    public void WhoeverAsksTwiceIsNotLockedOut(string answer, int coins)
    {
        int before = KillableShop.Coins;
        shop.Answer = null;
        shop.Buy("velmora.coins1");
        shop.Buy("velmora.coins1");
        while (UIManager.Instance.GetOpenedWindow<CommonDialogPanelController>() is { mIsOpen: true } question)
        {
            question.Node.Get<Button>("btn_connect2/" + answer).Click();
            shop.Online.Game.Run(1);
        }

        Assert.Equal((before + coins, false), (KillableShop.Coins, WaitingManager.Instance.isShowing));
    }

    /// <summary>Two purchases are on their way, and the first is being verified. Who asks for it gets it; who asks for the other hears that it comes later.</summary>
    [Theory]
    [InlineData("velmora.coins1", "GameBuySuccessPanel")]
    [InlineData("velmora.coins2", "GameBuyFailPanel GameBuySuccessPanel")]
    public void WhoeverWaitsHearsHowItEnds(string product, string windows)
    {
        Utils.SaveToLocal(StorageManager.UnfulfilledPaymentsKey, """
            {
                "velmora.coins1": {"PaymentId": "", "ProductId": "velmora.coins1", "TransactionId": "T1", "Status": 0, "Receipt": "R1"},
                "velmora.coins2": {"PaymentId": "", "ProductId": "velmora.coins2", "TransactionId": "T2", "Status": 0, "Receipt": "R2"}
            }
            """);
        shop.Restart();
        bool hasAsked = false;
        shop.Online.Server.Watch = (request, _) =>
        {
            if (request == nameof(CVerifyPayment) && !hasAsked)
            {
                hasAsked = true;
                PurchaseProcess.PurchaseProduct(product, PurchaseProcess.OnPurchased);
            }
        };
        shop.ComeHome();
        Assert.Equal((windows, false), (WindowGame.Shown, WaitingManager.Instance.isShowing));
    }

    /// <summary>He asks for it while another purchase is being verified, or once more before the server knows of it. He must not be told that it will arrive.</summary>
    [Theory]
    [InlineData(nameof(CVerifyPayment), "velmora.coins2", 500)]
    [InlineData(nameof(CPreparePayment), "velmora.coins1", 0)]
    public void WhatWasNotSoldIsNotPromised(string call, string product, int coins)
    {
        int before = KillableShop.Coins;
        shop.Answer = coins > 0 ? DialogAnswer.Ok : null;
        var reasons = new List<PurchaseFailureReason>();
        shop.Online.Server.Watch = (request, isAnswered) =>
        {
            if (request == call && !isAnswered && reasons.Count == 0)
            {
                PurchaseProcess.PurchaseProduct(product, (success, id, bought, reason) =>
                {
                    reasons.Add(reason);
                    PurchaseProcess.OnPurchased(success, id, bought, reason);
                });
            }
        };
        shop.Buy("velmora.coins1");
        Assert.Equal([PurchaseFailureReason.Unknown], reasons);
        Assert.Equal((before + coins, false), (KillableShop.Coins, WaitingManager.Instance.isShowing));
    }

    /// <summary>From the window that offers lives he has gone to the shop, and is back there after the purchase.</summary>
    [Fact]
    public void NothingLooksOutFromBehindTheShop()
    {
        var game = shop.Online.Game;
        SceneLoader.Load(TessalyCommonConst.LobbySceneName);
        game.Run(1);
        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Life, 0);
        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Coin, 0);
        PopWindowBuilder.Pop(PopName.GameLifeSimplePanel);
        game.Run(.5);
        var offer = Find(PopName.GameLifeSimplePanel);
        offer.Get<Button>("FillLifeButton").Click();
        game.Run(.5);
        shop.Buy("velmora.coins1");
        Find(PopName.GameBuySuccessPanel).Get<Button>("Panel/btn_confirm/GreenImage").Click();
        game.RunUntil(() =>
        {
            Assert.Equal(0, offer.Get<UiGroup>().Opacity);
            return WindowGame.Shown.EndsWith(nameof(PopName.GameShopPanel), StringComparison.Ordinal);
        });
        game.Run(1);
        Assert.Equal(0, offer.Get<UiGroup>().Opacity);
        Find(PopName.GameShopPanel).GetAll<Button>().Find(static button => button.Node.Name == "CloseButton")!.Click();
        game.Run(1);
        Assert.Equal(1, offer.Get<UiGroup>().Opacity);

        static Scenode Find(PopName popup) => UIManager.Instance.GetUIWindow<UIWindow>($"{popup}")!.Node;
    }

    /// <summary>One value that can't be read costs neither the others nor the shop.</summary>
    [Theory]
    [InlineData("no payments", false)]
    [InlineData("""{"velmora.coins2": 7, "velmora.coins1": {"PaymentId": "", "ProductId": "velmora.coins1", "TransactionId": "T", "Status": 0, "Receipt": "R"}}""", true)]
    public void DamagedRecordsStopNothing(string records, bool hasOne)
    {
        Utils.SaveToLocal(StorageManager.UnfulfilledPaymentsKey, records);
        shop.Restart();
        int before = KillableShop.Coins;
        shop.ComeHome();
        Assert.Equal(before + (hasOne ? 500 : 0), KillableShop.Coins);
        shop.Buy("velmora.coins2");
        Assert.Equal(before + (hasOne ? 2100 : 1600), KillableShop.Coins);
        Assert.True(PreferenceStore.Has(StorageManager.UnfulfilledPaymentsKey + ".damaged"));
    }

    /// <summary>Nobody can verify it, whether the store brings it now or an older game has written it down. The player hears of it, and can buy the product again.</summary>
    [Fact]
    public void APurchaseWithoutAnOrderBlocksNothing()
    {
        const string product = "velmora.coins1";
        Utils.SaveToLocal(StorageManager.UnfulfilledPaymentsKey, """
            {"velmora.coins1": {"PaymentId": "P", "ProductId": "velmora.coins1", "TransactionId": "", "Status": 0, "Receipt": "R"}}
            """);
        shop.Restart();
        int before = KillableShop.Coins;
        shop.Answer = null;
        shop.Buy(product);
        Assert.Equal(PurchaseProcessing.Pending, IAPManager.Instance.ProcessPurchase(new StoreProduct(product) { Receipt = "R" }));
        shop.Online.Game.Run(.1);
        Assert.Equal([(false, PurchaseFailureReason.Unknown)], shop.Results);
        Assert.False(WaitingManager.Instance.isShowing);

        shop.Answer = DialogAnswer.Ok;
        shop.Buy(product);
        Assert.Equal(before + 500, KillableShop.Coins);
    }

    /// <summary>What another payment has used up is refused, and doesn't stand in the way of the next purchase.</summary>
    [Fact]
    public void ARefusedReceiptIsForgotten()
    {
        shop.Online.Server.Answer<CVerifyPayment, SVerifyPayment>(_ => (ErrorCode.PaymentVerifyError, new SVerifyPayment()));
        int before = KillableShop.Coins;
        shop.Buy(Pack);
        Assert.Equal(before, KillableShop.Coins);
        shop.Online.Server.Answer<CVerifyPayment, SVerifyPayment>(null);
        Assert.False(IAPManager.Instance.IsProductAlreadyOwned(Pack));
        shop.Buy(Pack);
        Assert.Equal(before + 1000, KillableShop.Coins);
    }

    [Fact]
    public void TheShopShowsPackagesByTheirPriceAndThenCoins()
    {
        var items = GameShopPanelController.GetItems();
        Assert.Equal([7, 8, 9, 10, 11, 12, 1, 2, 3, 4, 5, 6], items.Select(item => item.ItemID));
        Assert.Equal([new(GoodsId.InfiniteLife, 3600), new(GoodsId.Rocket, 3), new(GoodsId.Bomb, 2)], items[0].Items);
        Assert.All(items, item => Assert.Equal($"${item.Price}", TessalyCommon.Instance.GetLocalePriceStringByID(item.ItemID)));
    }
}
