/*
 * Checks the wallet: the limits of its counts, what observers and reports hear of a change, the
 * boosters that levels bring, the report of an invitation, and counts taken over from server data.
 * The tests change the wallet of an EventGame and read the results from the wallet itself, from
 * the ledger that records reports, or from the requests that reached the test server.
 */
using System.Text.Json.Nodes;
using Velmora.AppShell.Positions;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Economy.Wallet;
using Velmora.Tests.Events;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Economy;

public sealed class WalletTests : IDisposable
{
    private readonly EventGame _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>No purse runs over or below nothing. Reported is what has changed, and of boosters that aren't there how many were to be taken.</summary>
    [Theory]
    [InlineData(GoodsId.Coin, 300, -500, 0)]
    [InlineData(GoodsId.Coin, 300, int.MinValue, 0)]
    [InlineData(GoodsId.Cash, int.MaxValue - 1, int.MaxValue, int.MaxValue)]
    [InlineData(GoodsId.Life, 4, 3, 5)]
    [InlineData(GoodsId.Life, 5, 1, 5)]
    [InlineData(GoodsId.Hammer, 0, 4, 4)]
    [InlineData(GoodsId.Hammer, 1, -2, 0, -2)]
    public void APurseHasABottomAndATop(int goods, int before, int change, int after, int? reported = null)
    {
        // Set before the observers are added, so that they hear of the change under test alone.
        EventGame.Wallet.SetGoodsCount(goods, before);
        var seen = new List<(int, int, bool)>();
        Action<int, int, bool> observer = (type, count, isOnItsWay) => seen.Add((type, count, isOnItsWay));
        EventGame.Wallet.AddObserver(static (_, _, _) => throw new InvalidOperationException("It must not keep the others from hearing."));
        EventGame.Wallet.AddObserver(observer);
        // The same observer is added twice, yet must be called once. The one that throws comes
        // first, so it would silence this one if its exception were let through.
        EventGame.Wallet.AddObserver(observer);

        // The value of ignore reaches the observers as their third argument.
        EventGame.Wallet.AddGoods(goods, change, TessalyPos.EachDayBonus, ignore: true);

        Assert.Equal(after, EventGame.Wallet.GetGoodsCount(goods));
        Assert.Equal([(goods, after, true)], seen);
        // The last entry belongs to AddGoods, whatever setting the count has left before it. Coins
        // that go from 300 to 0 are reported as -300 although 500 were to be taken, and a full
        // purse of 5 lives reports 0. Taking 2 hammers where there is 1 reports -2, which is why
        // that row names its own number.
        Assert.Equal((goods, before, reported ?? after - before), _game.Ledger.Entries.Select(entry => (entry.Goods, entry.Before, entry.Amount)).Last());
    }

    /// <summary>The reports know everything by names of their own.</summary>
    [Theory]
    [InlineData(GoodsId.Coin, BiEventDecoration.Types.Item.Coin)]
    [InlineData(GoodsId.Life, BiEventDecoration.Types.Item.Energy)]
    [InlineData(GoodsId.Cash, BiEventDecoration.Types.Item.Cash)]
    [InlineData(GoodsId.InfiniteLife, BiEventDecoration.Types.Item.EnergyInfinite)]
    [InlineData(GoodsId.Rocket, BiEventDecoration.Types.Item.BoostRocket)]
    [InlineData(GoodsId.Bomb, BiEventDecoration.Types.Item.BoostBomb)]
    [InlineData(GoodsId.ColourBomb, BiEventDecoration.Types.Item.BootsDisco)]
    [InlineData(GoodsId.Hammer, BiEventDecoration.Types.Item.BoostHammer)]
    [InlineData(GoodsId.Row, BiEventDecoration.Types.Item.BoostCropper)]
    [InlineData(GoodsId.Column, BiEventDecoration.Types.Item.BoostWeight)]
    [InlineData(GoodsId.BigBomb, BiEventDecoration.Types.Item.BoostBlockbuster)]
    [InlineData(GoodsId.Medal, BiEventDecoration.Types.Item.EventBlueprint)]
    [InlineData(GoodsId.PiggyBankCoin, BiEventDecoration.Types.Item.EventPiggyBankCoin)]
    public void WhatAPlayerGetsIsReportedByItsName(int goods, BiEventDecoration.Types.Item name)
    {
        EventGame.Wallet.AddGoods(goods, 1, TessalyPos.EachDayBonus);
        Assert.Equal((name, goods), _game.Ledger.Entries.Select(entry => (entry.Item, entry.Goods)).First());
    }

    [Fact]
    public void SomeLevelsBringBoosters()
    {
        // The levels are reached one by one, as in play. Just the totals after level 25 are
        // compared, so a booster that moves to another level within this range goes unnoticed.
        for (int level = 1; level <= 25; level++)
        {
            EventGame.Wallet.SetLevel(level);
        }

        int[] goods = [GoodsId.Rocket, GoodsId.Bomb, GoodsId.ColourBomb, GoodsId.Hammer, GoodsId.Row, GoodsId.Column, GoodsId.BigBomb];
        Assert.Equal([3, 3, 3, 4, 3, 3, 3], goods.Select(EventGame.Wallet.GetGoodsCount));
    }

    /// <summary>Whoever invited the player gets his reward, also if the server could not be reached at that moment.</summary>
    [Fact]
    public void AnInvitationThatFailedIsReportedAfterTheNextLogin()
    {
        _game.Server.Answer<CInviteFinished, SInviteFinished>(_ => (ErrorCode.Success, new SInviteFinished()));
        EventGame.Wallet.SetLevel(11);
        Assert.Equal(0, CountReports());

        StorageManager.Instance.GetStorage<StorageCommon>().InviteCode = "42";
        // Back to 10, so that level 11 is reached again, this time with an invitation code and
        // without a network.
        EventGame.Wallet.SetLevel(10);
        _game.Server.HasNetwork = false;
        EventGame.Wallet.SetLevel(11);
        Assert.Equal(0, CountReports());

        _game.Game.Run(1.1);
        // What is still to be reported has to outlast the restart. No level is set after it, so
        // the login check alone can send the report, and the second login must not send it again.
        _game.Restart();
        _game.Server.HasNetwork = true;
        for (int login = 0; login < 2; login++)
        {
            EventGame.Wallet.checkInviteAwardRequest();
            _game.Game.Run(.1);
        }

        Assert.Equal(1, CountReports());
    }

    [Fact]
    public void CountsOfAnOlderServerAreTakenOver()
    {
        // The server gives times in whole seconds since 1970.
        int now = (int)(_game.Game.Host.Clock.UtcNow - DateTime.UnixEpoch).TotalSeconds;
        // 1810 seconds are one life of 30 minutes and 10 seconds more, so the 3 lives become 4.
        // Item 200 comes without a num, which must be read as none and not fail. In this kind of
        // string, double braces insert a value and single ones belong to the JSON.
        EventGame.Wallet.UpdateData(JsonNode.Parse(
            $$"""{"user": {"lifeUpdateTime": {{now - 1810}}}, "props": [{"itemId": 1, "num": 70}, {"itemId": 2, "num": 3}, {"itemId": 200}]}"""));
        // Lets the game catch up on lives without moving the clock, which would change the 1810
        // seconds.
        _game.Pass(TimeSpan.Zero);

        Assert.Equal((70, 4, 0), (EventGame.Wallet.GetCoins(), EventGame.Wallet.GetEnergys(), EventGame.Wallet.GetGoodsCount(GoodsId.Hammer)));
    }

    /// <summary>
    /// Counts by the code, so requests without it or with another one are left out.
    /// </summary>
    private int CountReports() => _game.Server.Requests.OfType<CInviteFinished>().Count(request => request.InviteCode == "42");
}
