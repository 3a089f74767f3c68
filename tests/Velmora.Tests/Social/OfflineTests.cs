/*
 * Checks what the player sees when a window needs the network and there is none: a notice with a
 * button to try again. One test stays offline and goes round that loop, the other brings the
 * network back and follows the second attempt to the window it was meant to reach. Both click
 * through WindowGame and read WindowGame.Shown, which names the open windows from bottom to top,
 * parted by spaces.
 */
using Ostrel.Hosting;
using Ostrel.UI;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Account;
using Velmora.Economy.Wallet;
using Velmora.Net.Account;
using Velmora.Net.Calls;
using Velmora.Tests.AppShell;
using Velmora.Tests.ClientCore.Storage;
using Velmora.Tests.Server;

namespace Velmora.Tests.Social;

public sealed class OfflineTests : IDisposable
{
    private readonly WindowGame game = new();

    public OfflineTests() => Saves.Load();

    public void Dispose() => game.Dispose();

    /// <summary>The settings stay open meanwhile.</summary>
    [Theory]
    [InlineData("Setting/BtnFB", PopName.GameNoWifiTipPanel)]
    [InlineData("Setting/Btncontactus", PopName.GameNoWifiTipPanel)]
    [InlineData("Setting/Btninvite", PopName.GameConnectFBFailPanel)]
    public void WhoeverHasNoNetworkMayTryAgainAsOftenAsHeLikes(string button, PopName notice)
    {
        // The test relies on a game that starts without network, so this is made sure of first.
        Assert.False(SdkContext.Current.Server.HasNetwork);
        PopWindowBuilder.Pop(PopName.GameSettingPanel);
        game.Game.Run(.5);
        game.Click(PopName.GameSettingPanel, button);
        // Two rounds show that a failed retry brings the same notice back once, with the settings
        // still below it and no second notice on top.
        for (int attempt = 0; attempt < 2; attempt++)
        {
            game.Game.Run(.5);
            Assert.Equal($"GameSettingPanel {notice}", WindowGame.Shown);
            game.Click(notice, "btn_connect/GreenImage");
        }

        game.Game.Run(.5);
        game.Press(Key.Escape);
        game.Game.Run(.5);
        Assert.Equal("GameSettingPanel", WindowGame.Shown);
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>Whoever waits for the first window waits for all that follow. Nobody has an account at Facebook here, but he gets as far as that.</summary>
    [Theory]
    [InlineData(PopName.GameRateUsPanel, "OneToFourStar/GreenImage", "GameContactUsPanel")]
    [InlineData(PopName.GameConnectFBPanel, "btn_connect/GreenImage", "GameConnectFBFailPanel")]
    [InlineData(PopName.GameLifeSimplePanel, "FillLifeButton", "GameLifeSimplePanel GameShopPanel")]
    public void WhenTheNetworkIsBackTheNextAttemptLeadsOn(PopName popup, string button, string last)
    {
        using var server = new HouseServer(game.Game.Host);
        server.Connect();
        // Kept so that it can be put back as the server later, since NoGameServer takes its place
        // after the login.
        var api = APIManager.Instance;
        AccountManager.Instance.Login(null);
        game.Game.Run(.5);
        SdkContext.Current.Server = new NoGameServer();
        MUserInfoManager.Instance.SetGoodsCount(GoodsId.Life, 0);

        var first = PopWindowBuilder.Pop(popup);
        game.Game.Run(1);
        game.Click(popup, button);
        for (int attempt = 0; attempt < 2; attempt++)
        {
            game.Game.Run(.5);
            Assert.EndsWith("GameNoWifiTipPanel", WindowGame.Shown, StringComparison.Ordinal);
            // The first click still meets NoGameServer and brings the notice back. Only before the
            // second is the network returned, so that click has to lead on.
            SdkContext.Current.Server = attempt == 0 ? SdkContext.Current.Server : api;
            game.Click(PopName.GameNoWifiTipPanel, "btn_connect/GreenImage");
        }

        game.Game.Run(1);
        Assert.Equal(last, WindowGame.Shown);
        game.Press(Key.Escape);
        game.Game.Run(.5);
        // Only the shop's row has a space in it: there the first window lies below and must be
        // fully visible again once Escape has closed the shop. In the other rows it is gone, and
        // the missing window counts as 0.
        Assert.Equal(last.Contains(' ') ? 1 : 0, UIManager.Instance.GetUIWindow<UIWindow>($"{popup}")?.Node.Get<UiGroup>().Opacity ?? 0);
        // The first popup is over just when it has given way to the last window, and not while the
        // shop merely lies above it.
        Assert.NotEqual(last.Contains(' '), first.IsOver);
        Assert.Empty(game.Game.Host.Errors);
    }
}
