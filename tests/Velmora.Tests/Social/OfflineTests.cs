using Ostrel.Hosting;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Account;
using Velmora.Tests.AppShell;
using Velmora.Tests.ClientCore.Storage;

namespace Velmora.Tests.Social;

public sealed class OfflineTests : IDisposable
{
    private readonly WindowGame game = new();

    public OfflineTests() => Saves.Load();

    public void Dispose() => game.Dispose();

    /// <summary>The settings stay open meanwhile.</summary>
    [Theory]
    [InlineData("Setting/BtnFB")]
    [InlineData("Setting/Btncontactus")]
    [InlineData("Setting/Btninvite")]
    public void WhoeverHasNoNetworkMayTryAgainAsOftenAsHeLikes(string button)
    {
        Assert.False(SdkContext.Current.Server.HasNetwork);
        PopWindowBuilder.Pop(PopName.GameSettingPanel);
        game.Game.Run(.5);
        game.Click(PopName.GameSettingPanel, button);
        for (int attempt = 0; attempt < 2; attempt++)
        {
            game.Game.Run(.5);
            Assert.Equal("GameSettingPanel GameNoWifiTipPanel", WindowGame.Shown);
            game.Click(PopName.GameNoWifiTipPanel, "btn_connect/GreenImage");
        }

        game.Game.Run(.5);
        game.Press(Key.Escape);
        game.Game.Run(.5);
        Assert.Equal("GameSettingPanel", WindowGame.Shown);
        Assert.Empty(game.Game.Host.Errors);
    }
}
