/*
 * Hands positions and changes of goods to the game's reporting and compares the lines that the
 * server reads from them. Each test begins as the constructor leaves the game: logged in, at level
 * 12, with no step marked and no report waiting. Come sends a position, and Take returns what has
 * arrived since it was last called, so a test that causes other reports first has to take them
 * away before the part it checks.
 */
using Velmora.AppShell.Positions;
using Velmora.AppShell.Services;
using Velmora.ClientCore.Storage.Records;
using Velmora.Economy.Wallet;
using Velmora.Events.ChestChallenge;
using Velmora.Tests.Net;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Analytics;

/// <summary>What the server reads of a position and of a change of the player's goods.</summary>
public sealed class ReportTests : IDisposable
{
    private readonly OnlineGame game = new(hasServices: true);

    public ReportTests()
    {
        game.LogIn();
        // The level is seen again in the expected lines: entering a level names 12, while the
        // coins for passing one name 11, the level before.
        MUserInfoManager.Instance.SetLevel(12);
        // Login and the new level may already have marked steps as reported. Clearing the marks
        // lets every test report them, and Take then drops the lines that have come so far.
        Steps.Clear();
        Take();
    }

    /// <summary>
    /// Each row has a position, its details and the expected line. The rows show that details are
    /// not simply copied: a null is left out while the next one stays data2, a true becomes
    /// is_auto, and 3.7 seconds are cut to 3, not rounded to 4. A single detail for BindFacebookPop
    /// is dropped, as that position is reported with two or none.
    /// </summary>
    public static TheoryData<TessalyPos, object?[]?, string> Positions => new()
    {
        { TessalyPos.OpenSettings, null, "GAME_EVENT_SETTINGS_OPEN" },
        { TessalyPos.EnterIntoMainScene, null, "" },
        { TessalyPos.CompleteChapaterGot, null, "" },
        { TessalyPos.UpgradeAppPop, ["lobby", "1"], "GAME_EVENT_UPGRADE_APP_POP, data1 \"lobby\", data2 \"1\", is_auto" },
        { TessalyPos.UpgradeAppPop, null, "GAME_EVENT_UPGRADE_APP_POP, is_auto" },
        { TessalyPos.ShareBtnClicked, [null, "room"], "GAME_EVENT_SHARE_TAP, data2 \"room\"" },
        { TessalyPos.OpenShop, null, "GAME_EVENT_OPEN_SHOP, data1 \"level\", is_auto" },
        { TessalyPos.RateUsPop, [12, false], "GAME_EVENT_RATE_US_POP, data1 \"12\"" },
        { TessalyPos.RateUsPop, [12, true], "GAME_EVENT_RATE_US_POP, data1 \"12\", is_auto" },
        { TessalyPos.BindFacebookPop, ["settings", "1"], "GAME_EVENT_BIND_FACEBOOK_POP, data1 \"settings\", data2 \"1\"" },
        { TessalyPos.BindFacebookPop, [12, "auto"], "GAME_EVENT_BIND_FACEBOOK_POP, data1 \"12\", data2 \"auto\", is_auto" },
        { TessalyPos.BindFacebookPop, ["settings"], "GAME_EVENT_BIND_FACEBOOK_POP" },
        { TessalyPos.PushNotifacationToggle, [false, 3], "GAME_EVENT_SETTINGS_PUSH_TOGGLE, data1 \"off\", data2 \"3\"" },
        { TessalyPos.ShowSplash, [3.7f], "GAME_EVENT_START_LOADING, duration 3, is_auto" },
        { TessalyPos.ConnectingResourcesServer, ["", "success", 2ul], "GAME_EVENT_CONNECT_RESOURCE_SERVER, status \"success\", duration 2, is_auto" },
        { TessalyPos.FinishMatchLevel1_TargetTutorial, [1], "GAME_EVENT_LV1_FTE_02_COMPLETE, data1 \"12\", is_auto" },
        { TessalyPos.FinishMatchLevel1_TargetTutorial, null, "GAME_EVENT_LV1_FTE_02_COMPLETE" },
    };

    /// <summary>
    /// Where a detail lands depends on the position: for UseCoinPlayOn the level is data and the 2
    /// is extra_data, while for PurchaseCoinInLobby the detail itself is data.
    /// </summary>
    public static TheoryData<TessalyPos, object?[]?, string> Reasons => new()
    {
        { TessalyPos.CompleteLevelGotCoin, null, "ITEM_CHANGE_REASON_PASS_LEVEL, data \"11\"" },
        { TessalyPos.EnterLevelCostEnergy, null, "ITEM_CHANGE_REASON_PLAY_LEVEL, data \"12\"" },
        { TessalyPos.UseCoinPlayOn, [2], "ITEM_CHANGE_REASON_PLAY_ON, data \"12\", extra_data \"2\"" },
        { TessalyPos.PurchaseCoinInLobby, ["coins"], "ITEM_CHANGE_REASON_IAP, data \"coins\", extra_data \"lobby\"" },
        { TessalyPos.BuyFurnituresCostCash, null, "ITEM_CHANGE_REASON_PUCHASE_DECORATION" },
        { TessalyPos.ForceQuitAppCostEnergy, null, "ITEM_CHANGE_REASON_IAP" },
        { TessalyPos.Debug, null, "ITEM_CHANGE_REASON_IAP" },
    };

    private static StorageFunnel Steps => OnlineGame.Storage.GetStorage<StorageDeco>().CommonData.FunnelData;

    public void Dispose() => game.Dispose();

    [Theory]
    [MemberData(nameof(Positions))]
    public void APositionBecomesAnEvent(TessalyPos pos, object?[]? details, string report)
    {
        Come(pos, details);
        // A row without an expected line demands that nothing is sent at all.
        Assert.Equal(report.Length > 0 ? ["game_event: " + report] : [], Take());
    }

    [Theory]
    [MemberData(nameof(Reasons))]
    public void AChangeOfGoodsTellsItsReason(TessalyPos pos, object?[]? details, string report)
    {
        // The 100 is reported as the current amount and the -50 as the change; neither is worked
        // out from the player's real coins.
        TessalyCommon.Instance.m_BI.ItemChange_BI(BiEventDecoration.Types.Item.Coin, 100, -50, new TessalyPosData { m_Pos = pos, m_Params = details }, GoodsId.Coin);
        Assert.Equal(["item_change: ITEM_COIN, amount -50, current 100, " + report], Take());
    }

    [Fact]
    public void TheChestChallengeHasItsOwnLevels()
    {
        GameTreasureMgr.Instance.startTreasureTask();
        GameTreasureMgr.Instance.IsTreasureMode = true;
        // Takes away whatever the start of the challenge has reported, so that Single below sees
        // the coins alone.
        Take();
        MUserInfoManager.Instance.AddCoin(50, TessalyPos.CompleteLevelGotCoin);
        Assert.EndsWith($"ITEM_CHANGE_REASON_PASS_LEVEL, data \"{GameTreasureMgr.Instance.getLevel(0)}\", data2 \"rnd_challenge\"", Assert.Single(Take()), StringComparison.Ordinal);
    }

    /// <summary>Each step of the first hours is heard of once in a saved game, and again in the next one.</summary>
    [Fact]
    public void StepsAreReportedOnceInASavedGame()
    {
        var all = Enum.GetValues<TessalyPos>();
        Array.ForEach(all, static pos => Come(pos));
        // 77 positions are steps reported once in a saved game, and 35 are reported apart from
        // those, which makes 112. Positions without an event add nothing.
        Assert.Equal(35 + 77, Take().Length);
        Array.ForEach(all, static pos => Come(pos));
        // The 77 steps stay silent now, and so does one of the other 35: the tip on a new piece,
        // already given at this level. That leaves 34.
        Assert.Equal(34, Take().Length);

        // The tip on a new piece comes with each level.
        MUserInfoManager.Instance.SetLevel(14);
        Come(TessalyPos.NewElementTips);
        Assert.Equal(["game_event: GAME_EVENT_NEW_ELEMENT_TIPS, data1 \"14\", is_auto"], Take());

        // Goes through all properties of the storage, so a step added there fails this test until
        // some position marks it.
        Assert.All(typeof(StorageFunnel).GetProperties(), static step => Assert.Equal(true, step.GetValue(Steps)));
        OnlineGame.Storage.Clear();
        Array.ForEach(all, static pos => Come(pos));
        // Counted from the requests, because Take looks up the reports by the player id in the
        // storage, which has just been cleared. The Take before it has emptied the list, so only
        // the last round is counted.
        Assert.Equal(35 + 77, game.Server.Requests.OfType<CSendEvents>().Count());
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>
    /// Goes straight to the reporting without doing what the position stands for, so no window
    /// opens and no goods change.
    /// </summary>
    private static void Come(TessalyPos pos, object?[]? details = null) =>
        TessalyCommon.Instance.m_BI.BIListening(new TessalyPosData { m_Pos = pos, m_Params = details });

    /// <summary>What the server has heard since the last time.</summary>
    private string[] Take()
    {
        // ReadReports gives the player's earlier lines too, so only as many are kept from the end
        // as requests have come since the last clearing. This relies on one report in each
        // request; with two in one, the older would be missed.
        int count = game.Server.Requests.OfType<CSendEvents>().Count();
        game.Server.Requests.Clear();
        return [.. game.Server.ReadReports((long)OnlineGame.Storage.GetStorage<StorageCommon>().PlayerId).TakeLast(count)];
    }
}
