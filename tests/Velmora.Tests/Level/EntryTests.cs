/*
 * Takes a player from the start panel towards a level and checks what that costs him and what he
 * takes along. Each test has its own WindowGame: the constructor starts the app, and Dispose ends
 * it. The tests fill the wallet, open the start panel through ModuleCaller and let some time run,
 * as windows need it to appear. Click and Pick then press real nodes, and the results are read
 * from the wallet, LevelHelper and the list of shown windows.
 */
using Ostrel.Hosting;
using Ostrel.UI;
using Velmora.AppShell.SceneSwitch;
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.Economy.Wallet;
using Velmora.Level.Guide;
using Velmora.Level.Rules;
using Velmora.StartUp;
using Velmora.Tests.AppShell;

namespace Velmora.Tests.Level;

/// <summary>From home into a level.</summary>
public sealed class EntryTests : IDisposable
{
    private readonly WindowGame game = new();

    public EntryTests()
    {
        GameInit.RunAtOnce();

        // A lesson lying over the start panel would catch the clicks that are meant for its
        // buttons.
        GuideManager.Instance.hideGuide = true;
        MUserInfoManager.Instance.userInfo.Level = 8;
    }

    public void Dispose() => game.Dispose();

    /// <summary>Without a life there is no level. A full set costs 300 coins, once, however often he taps.</summary>
    [Theory]
    [InlineData(0, 299, 299, 0, false)]
    [InlineData(0, 700, 400, 5, true)]
    [InlineData(1, 700, 700, 1, true)]
    public void A_player_needs_a_life(int lives, int coins, int coinsLeft, int livesThen, bool begins)
    {
        var wallet = MUserInfoManager.Instance;
        wallet.SetGoodsCount(GoodsId.Life, lives);
        wallet.SetGoodsCount(GoodsId.Coin, coins);
        ModuleCaller.ShowGameStartPanel!();
        game.Game.Run(1);
        // Without a life, the play button opens the offer of lives over the start panel and starts
        // nothing. Filling up with 700 coins leaves 400, and not 100, although Click presses
        // twice; with 299 nothing is bought.
        if (lives == 0)
        {
            Click(PopName.GameStartPanel, "PlayButton");
            Assert.Equal("GameStartPanel GameLifeSimplePanel", WindowGame.Shown);
            Click(PopName.GameLifeSimplePanel, "FillLifeButton");
            game.Game.Run(4);
        }

        Assert.Equal((coinsLeft, livesThen), (wallet.GetCoins(), wallet.GetEnergys()));
        if (begins)
        {
            Assert.Equal("GameStartPanel", WindowGame.Shown);
            // The panel has to be fully visible again after the offer over it has gone, not merely
            // be listed as open.
            Assert.Equal(1, UiRoot.Instance.mRoot.Find(nameof(PopName.GameStartPanel)).Get<UiGroup>().Opacity);
            Click(PopName.GameStartPanel, "PlayButton");
        }

        Assert.Equal(begins, GameBase.Instance.IsSwitching);
        Assert.Empty(game.Game.Host.Errors);
    }

    /// <summary>What he picks comes along; what he puts back stays, and so does what he doesn't own.</summary>
    [Fact]
    public void Boosters_are_picked_and_put_back()
    {
        var wallet = MUserInfoManager.Instance;
        wallet.SetGoodsCount(GoodsId.Rocket, 2);
        wallet.SetGoodsCount(GoodsId.Bomb, 1);
        wallet.SetGoodsCount(GoodsId.ColourBomb, 0);
        wallet.SetGoodsCount(GoodsId.Coin, 500);
        ModuleCaller.ShowGameStartPanel!();
        game.Game.Run(1);
        Pick(0);
        Pick(1);
        Pick(1);
        // The bomb was picked and put back, so only the rocket is left.
        Assert.Equal([GoodsId.Rocket], LevelHelper.Instance.FrontBoosters.Keys);

        Pick(2);
        Assert.Equal("GameStartPanel GameBuyItemPanel", WindowGame.Shown);
        Click(PopName.GameBuyItemPanel, "BuyButton/GreenImage");
        Assert.Equal([GoodsId.Rocket, GoodsId.ColourBomb], LevelHelper.Instance.FrontBoosters.Keys.Order());
        // One purchase brings 3 pieces for 480 coins, 500 - 480 = 20, in spite of the double
        // click. The rocket count is still 2, since picking alone takes nothing from the wallet.
        Assert.Equal((2, 3, 20), (wallet.GetGoodsCount(GoodsId.Rocket), wallet.GetGoodsCount(GoodsId.ColourBomb), wallet.GetCoins()));

        game.Press(Key.Escape);
        game.Game.Run(1);
        Assert.Equal("", WindowGame.Shown);
    }

    /// <summary>
    /// Places count from 0: rocket, bomb, colour bomb. It clicks once, unlike Click, because a
    /// second click would put the booster back.
    /// </summary>
    private void Pick(int place)
    {
        game.Click(UIManager.Instance.GetUIWindow<UIWindow>(nameof(PopName.GameStartPanel))!.Node.Find("ItemContainer").Children[place].Find("UnlockScenode/Button"));
        game.Game.Run(.5);
    }

    /// <summary>Twice, as impatient players do.</summary>
    private void Click(PopName popup, string button)
    {
        // Looked up once for both clicks, as the first may already close the window.
        var node = UIManager.Instance.GetUIWindow<UIWindow>($"{popup}")!.Node.Find(button);
        game.Click(node);
        game.Click(node);
        game.Game.Run(.4);
    }
}
