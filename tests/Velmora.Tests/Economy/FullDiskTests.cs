using Velmora.AppShell.Windows;
using Velmora.ClientCore.Settings;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Decoration.Chapters;
using Velmora.Net.Purchases;
using Velmora.Tests.AppShell;

namespace Velmora.Tests.Economy;

/// <summary>Somebody buys while his disk has no room for it. He has it at once, and keeps it.</summary>
public sealed class FullDiskTests : IDisposable
{
    private const string CoinPack = "velmora.coins1";

    private readonly KillableShop shop = new();
    private readonly int before;

    public FullDiskTests()
    {
        Global.SetInitData();
        FirstRoom.Enter(shop.Online.Game);
        before = KillableShop.Coins;
        shop.Online.FillDisk();
    }

    public void Dispose() => shop.Dispose();

    /// <summary>He is thanked once. Only if the game is killed before there is room, it comes again.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void APurchaseComesOnce(bool isKilled)
    {
        BuyAndGoHome();
        shop.Online.Game.Run(60);
        Assert.Equal(("UIMain", before + 500, true), (WindowGame.Shown, KillableShop.Coins, IAPManager.Instance.IsOwing));
        if (isKilled)
        {
            shop.Restart();
            Assert.Equal(before, KillableShop.Coins);
            shop.Online.MakeRoom();
            shop.ComeHome();
        }
        else
        {
            shop.Online.MakeRoom();
            shop.Online.Game.Run(60);
        }

        Assert.Equal((before + 500, false), (KillableShop.Coins, IAPManager.Instance.IsOwing));
        shop.Restart();
        FirstRoom.Enter(shop.Online.Game);
        shop.Online.Game.Run(3);
        Assert.Equal(("UIMain", before + 500), (WindowGame.Shown, KillableShop.Coins));
    }

    /// <summary>He has the first one, so he must not be told that it will arrive.</summary>
    [Theory]
    [InlineData(true, 1000)]
    [InlineData(false, 500)]
    public void TheSameCanBeBoughtAgainWhenThereIsRoom(bool hasRoom, int coins)
    {
        BuyAndGoHome();
        if (hasRoom)
        {
            shop.Online.MakeRoom();
        }

        shop.Buy(CoinPack);
        Assert.Equal((hasRoom, before + coins), (shop.Results[^1].Success, KillableShop.Coins));
        Assert.NotEqual(PurchaseFailureReason.ExistingPurchasePending, shop.Results[^1].Reason);
    }

    /// <summary>It was asked for before the store delivers it, as when the player leaves his account. The game is killed before there is room.</summary>
    [Fact]
    public void TheStoreKeepsWhatIsNotOnTheDisk()
    {
        ConfigurationController.Instance.TestStore = TestStoreMood.DeliversLate;
        StorageManager.Instance.GetStorage<StorageCommon>().RevenueCount++;
        StorageManager.Instance.SaveToLocal();
        shop.Buy(CoinPack);
        IAPManager.Instance.AskStore();
        shop.ComeHome();
        Assert.Equal(before + 500, KillableShop.Coins);
        shop.Online.Game.Run(30);
        shop.Restart();
        Assert.Equal(before, KillableShop.Coins);
        shop.Online.MakeRoom();
        shop.ComeHome();
        Assert.Equal(before + 500, KillableShop.Coins);
    }

    private void BuyAndGoHome()
    {
        shop.Buy(CoinPack);
        Assert.Equal("UIMain GameBuySuccessPanel", WindowGame.Shown);

        // He takes it, and closes the shop to which that leads.
        for (int i = 0; i < 3; i++)
        {
            UIManager.Instance.Back();
            shop.Online.Game.Run(4);
        }

        Assert.Equal("UIMain", WindowGame.Shown);
    }
}
