/*
 * Stands in for the attribution service to test AdjustPlugin: the class is itself the
 * IAdjustClient that the plugin talks to. Events that the plugin sends are collected in a list,
 * and the callback that it hands over at its start is kept, so that a test can announce an
 * attribution whenever it likes. Purchases and logins come from the shop and its online game.
 */
using Velmora.ClientCore.Account;
using Velmora.ClientCore.Storage.Records;
using Velmora.ClientCore.Utilities;
using Velmora.Plugins.Attribution;
using Velmora.Plugins.Configuration;
using Velmora.Tests.Economy;
using Velmora.Tests.Net;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Plugins;

public sealed class AttributionTests : IDisposable, IAdjustClient
{
    /// <summary>
    /// The name "purchase" is there twice on purpose of the checks below: they expect p1, so the
    /// first entry with a name counts.
    /// </summary>
    private static readonly AdjustConfigInfo Settings = new()
    {
        appToken = "app",
        events = [new("purchase", "p1"), new("purchase", "p2"), new("social_login", "s1")],
        trackers = [new("Invite", "i1")],
    };

    private readonly KillableShop shop = new();
    private readonly List<AdjustEvent> events = [];
    private readonly AdjustPlugin plugin;
    private Action<AdjustAttribution> attributed = static _ => { };

    public AttributionTests()
    {
        // The shop's field initializer has already run here, so its game exists before the plugin
        // becomes the data provider.
        SdkContext.Current.DataProvider = plugin = new AdjustPlugin(Settings, this);
        plugin.Initialize();
    }

    public string Adid => "device 1";

    private static StorageCommon Saved => OnlineGame.Storage.GetStorage<StorageCommon>();

    /// <summary>
    /// Only keeps the callback; nothing is attributed until a test calls it.
    /// </summary>
    void IAdjustClient.Start(string appToken, Action<string> log, Action<AdjustAttribution> attributed) => this.attributed = attributed;

    void IAdjustClient.TrackEvent(AdjustEvent happened) => events.Add(happened);

    public void Dispose() => shop.Dispose();

    [Theory]
    [InlineData("purchase", """{"price":0.99,"currency":"EUR","transactionId":"T1","isTest":false}""", "p1 with 4: 0.99 EUR T1")]
    [InlineData("purchase", """{"price":0.99,"currency":"EUR","transactionId":"T1","isTest":true}""", "p1 with 4:   ")]
    [InlineData("purchase", """{"priceUS":0.99}""", null)]
    [InlineData("purchase", """{"price":"cheap","currency":"EUR","transactionId":"T1","isTest":false}""", null)]
    [InlineData("social_login", "{}", "s1 with 0:   ")]
    [InlineData("social_login", "nothing", null)]
    [InlineData("Purchase", "{}", null)]
    public void OnlyRealMoneyCounts(string name, string info, string? expected)
    {
        plugin.TrackEvent(name, 0, info);
        // Throws if there are two events, so a purchase sent under both p1 and p2 fails as well.
        var told = events.SingleOrDefault();
        // Without revenue the last three values are empty and only the blanks between them stay. A
        // test purchase thus gives "p1 with 4:   ": it keeps its four parameters but brings no
        // money.
        string? text = told == null ? null
            : FormattableString.Invariant($"{told.Token} with {told.Parameters.Count}: {told.Revenue?.Amount} {told.Revenue?.Currency} {told.Revenue?.TransactionId}");
        Assert.Equal(expected, text);
    }

    /// <summary>So the service learns from a link who has sent it, and the game where to begin.</summary>
    [Theory]
    [InlineData("Invite", "https://link.velmora.example/i1")]
    [InlineData("Share", "https://link.velmora.example/")]
    public void ALinkSaysWhoHasSentIt(string name, string address)
    {
        string link = CommonUtil.CombineUrl(name);
        Assert.StartsWith($"{address}?label={Saved.PlayerId}&", link, StringComparison.Ordinal);
        // The value of deeplink is an escaped link of its own, so it is taken from the outer
        // query, unescaped and parsed again to reach invitor.
        Assert.Equal($"{Saved.PlayerId}", Utils.ParseQueryString(Uri.UnescapeDataString(Utils.ParseQueryString(link)["deeplink"]!))["invitor"]);
    }

    [Fact]
    public void WhatIsBoughtIsTold()
    {
        shop.Buy("velmora.coins1");
        var told = Assert.Single(events);
        Assert.Equal(("p1", "0.99", "USD", "true"), (told.Token, told.Parameters["price"], told.Parameters["currency"], told.Parameters["isTest"]));
        Assert.StartsWith("TEST.", told.Parameters["transactionId"], StringComparison.Ordinal);
    }

    /// <summary>Only the number of the host counts, and the next login tells it to the server.</summary>
    [Theory]
    [InlineData("Invite", "42", "42")]
    [InlineData("Invite", "", "")]
    [InlineData("invite", "42", "")]
    [InlineData("Share", "42", "")]
    public void WhoeverWasInvitedTellsByWhom(string tracker, string label, string code)
    {
        // Starts without a stored id, so the first attribution can fill it in. The second must not
        // replace it, as the login is expected to say "first".
        Saved.AdjustId = "";
        attributed(new AdjustAttribution(tracker, label, "first"));
        attributed(new AdjustAttribution(tracker, label, "second"));
        // The old login is forgotten, so a new CLogin goes out with the values just stored; Last
        // picks it from those sent before.
        shop.Online.LogInAnew();
        var login = shop.Online.Server.Requests.OfType<CLogin>().Last();
        Assert.Equal((code, "first"), (login.InviteCode, login.AdjustId));
    }
}
