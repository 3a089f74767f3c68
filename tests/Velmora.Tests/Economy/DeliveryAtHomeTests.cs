/*
 * Buys things whose delivery is late, unconfirmed or cut off by a restart, and checks that they
 * reach the player once, while he is at home and has no other window open. KillableShop holds the
 * online game with its server and can start it again; FirstRoom.Enter brings the player home.
 * Server.Answer puts a reply of the test's own in place for CVerifyPayment, and null takes it away
 * again. Nearly every check compares the open windows together with the coins, so that neither
 * money without a message nor a message without money can pass.
 */
using System.Globalization;
using System.Text.Json.Nodes;
using Ostrel.UI;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Config;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Decoration.Chapters;
using Velmora.Economy.Shop;
using Velmora.Net.Purchases;
using Velmora.Tests.AppShell;
using Velmora.Tests.ClientCore.Storage;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Economy;

/// <summary>What was paid for comes to the player at home by itself.</summary>
public sealed class DeliveryAtHomeTests : IDisposable
{
    /// <summary>
    /// Brings 500 coins, the difference that the checks look for.
    /// </summary>
    private const string CoinPack = "velmora.coins1";

    private readonly KillableShop shop = new();

    /// <summary>
    /// Runs after the shop has been made, since field initializers come first.
    /// </summary>
    public DeliveryAtHomeTests() => Global.SetInitData();

    public void Dispose() => shop.Dispose();

    /// <summary>He looks at something else when the store delivers, and isn't disturbed in that.</summary>
    [Fact]
    public void WhatTheStoreDeliversLateComesWhenHeHasTimeForIt()
    {
        ConfigurationController.Instance.TestStore = TestStoreMood.DeliversLate;
        FirstRoom.Enter(shop.Online.Game);
        int before = KillableShop.Coins;
        shop.Buy(CoinPack);
        // Long enough for the store to deliver, but the failure panel is still open, so neither a
        // window nor coins may come yet.
        shop.Online.Game.Run(30);
        Assert.Equal(("UIMain GameBuyFailPanel", before), (WindowGame.Shown, KillableShop.Coins));
        // Closing the panel makes him free, and the goods follow within five seconds.
        UIManager.Instance.Back();
        shop.Online.Game.Run(5);
        Assert.Equal(("UIMain GameBuySuccessPanel", before + 500), (WindowGame.Shown, KillableShop.Coins));
    }

    /// <summary>The server's answer got lost, and again after that. That it still doesn't come is no news.</summary>
    [Fact]
    public void WhatWasNotConfirmedComesWhileHeStaysAtHome()
    {
        FirstRoom.Enter(shop.Online.Game);
        int before = KillableShop.Coins;
        // Each confirmation fails from here on, the one for the purchase itself and those that are
        // tried later.
        shop.Online.Server.Answer<CVerifyPayment, SVerifyPayment>(static _ => (ErrorCode.HttpError, new SVerifyPayment()));
        shop.Buy(CoinPack);
        Assert.Equal("UIMain GameBuyFailPanel", WindowGame.Shown);
        UIManager.Instance.Back();
        shop.Online.Game.Run(20);
        Assert.Equal(("UIMain", before), (WindowGame.Shown, KillableShop.Coins));
        // Counts the first request along with the repeated ones. At least 3 shows that the game
        // goes on asking by itself, at most 6 that it leaves pauses between.
        Assert.InRange(shop.Online.Server.Requests.OfType<CVerifyPayment>().Count(), 3, 6);
        // The server gives its own answer again, and the next try has to succeed without anything
        // done by the player.
        shop.Online.Server.Answer<CVerifyPayment, SVerifyPayment>(null);
        shop.Online.Game.Run(20);
        Assert.Equal(("UIMain GameBuySuccessPanel", before + 500), (WindowGame.Shown, KillableShop.Coins));
    }

    /// <summary>The game was closed before it came, and at the next start nobody answers him when he comes home.</summary>
    [Fact]
    public void WhatWasPaidForEarlierComesWhileHeStaysAtHome()
    {
        ConfigurationController.Instance.TestStore = TestStoreMood.DeliversLate;
        shop.Online.Server.Answer<CVerifyPayment, SVerifyPayment>(static _ => (ErrorCode.HttpError, new SVerifyPayment()));
        int before = KillableShop.Coins;
        shop.Buy(CoinPack);
        // The store delivers in this time, but the server refuses to confirm, so the purchase is
        // still open when the game is closed.
        shop.Online.Game.Run(30);
        // Set back before the restart, so that from then on only lost replies stand in the way.
        shop.Online.Server.Answer<CVerifyPayment, SVerifyPayment>(null);
        shop.Restart();
        // Has to be set before he comes home, so that the question asked on arrival stays without
        // an answer.
        shop.Online.Server.LosesReplies = true;
        FirstRoom.Enter(shop.Online.Game);
        shop.Online.Game.Run(5);
        Assert.Equal(("UIMain", before), (WindowGame.Shown, KillableShop.Coins));
        shop.Online.Server.LosesReplies = false;
        // He doesn't leave the room in between: the game must ask again on its own.
        shop.Online.Game.Run(30);
        Assert.Equal(("UIMain GameBuySuccessPanel", before + 500), (WindowGame.Shown, KillableShop.Coins));
    }

    [Fact]
    public void TheStarterPackIsNotSoldTwice()
    {
        ConfigurationController.Instance.TestStore = TestStoreMood.DeliversLate;
        FirstRoom.Enter(shop.Online.Game);
        // The pack's row names a row of the shop table, and that one has the product's name in the
        // store.
        int offer = TableManager.Instance.GetTableByID<TableStarterPack>(1)!.PackageID;
        string pack = TableManager.Instance.GetTableByID<TableShop>(offer)!.product_id;
        // Each try ends in the failure panel while the first purchase is still on its way.
        for (int time = 0; time < 3; time++)
        {
            shop.Buy(pack);
            Assert.EndsWith("GameBuyFailPanel", WindowGame.Shown, StringComparison.Ordinal);
            UIManager.Instance.Back();
        }

        shop.Online.Game.Run(30);
        Assert.EndsWith("GameBuySuccessPanel", WindowGame.Shown, StringComparison.Ordinal);
        // Three tries, but only one purchase is counted, and the offer is settled by it.
        Assert.Equal((1u, StarterPackState.Settled), (StorageManager.Instance.GetStorage<StorageCommon>().RevenueCount, StarterPackUtils.State));
    }

    /// <summary>An update has taken the offer out of the table while the server was silent, and the next one brings it back.</summary>
    [Fact]
    public void WhatNoTableKnowsIsOwed()
    {
        shop.Online.Server.Answer<CVerifyPayment, SVerifyPayment>(static _ => (ErrorCode.HttpError, new SVerifyPayment()));
        int before = KillableShop.Coins;
        shop.Buy(CoinPack);
        shop.Online.Server.Answer<CVerifyPayment, SVerifyPayment>(null);
        shop.Restart();
        var row = PurchasedGoods.TryGetRow(CoinPack)!;
        // Renames the product in the loaded table, so that the purchase finds no row. This has to
        // come after the restart, and it lasts only until the next one.
        row.GetType().GetField(nameof(row.product_id))!.SetValue(row, "velmora.other");
        shop.ComeHome();
        // Without a row nothing can be paid out, and the purchase mustn't count as owned either,
        // or it would never be made good.
        Assert.Equal((before, false), (KillableShop.Coins, IAPManager.Instance.IsProductAlreadyOwned(CoinPack)));

        // The first start with the full table pays and says so. The second finds nothing more to
        // pay, so the sum stays and no panel opens.
        for (int start = 0; start < 2; start++)
        {
            shop.Restart();
            FirstRoom.Enter(shop.Online.Game);
            shop.Online.Game.Run(3);
            Assert.Equal((start == 0 ? "UIMain GameBuySuccessPanel" : "UIMain", before + 500), (WindowGame.Shown, KillableShop.Coins));
        }
    }

    /// <summary>He keeps the game of this device, and what he has bought in the other one comes along.</summary>
    [Fact]
    public void HisCounterShowsWhatComesAlong()
    {
        FirstRoom.Enter(shop.Online.Game);
        var other = JsonNode.Parse(Saves.PlayElsewhere())!;
        other["StorageCommon"]!["deliveredPurchases"] = new JsonArray("order");
        // Ties the order to its product; the order alone wouldn't tell what it was worth.
        other["StorageCommon"]!["deliveredProducts"] = new JsonObject { ["order"] = CoinPack };
        int before = KillableShop.Coins;
        // With useServer false the local game wins, yet the other one's purchase must still be
        // added to it.
        StorageManager.Instance.ResolveProfileConfict(new Profile { Json = other.ToJsonString(), Version = 99 }, useServer: false);
        shop.Online.Game.Run(.1);
        // Read from the label and not from the wallet, as the counter has to follow without the
        // window being opened anew. The text has the separators of the current culture, such as
        // "1,500".
        string shown = UIManager.Instance.GetUIWindow<UIWindow>("UIMain")!.Node.Get<Label>("TitleBar/Diamond/DiamondValue").Text;
        Assert.Equal((before + 500, (before + 500).ToString("N0", CultureInfo.CurrentCulture)), (KillableShop.Coins, shown));
    }
}
