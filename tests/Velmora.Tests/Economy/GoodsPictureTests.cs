/*
 * Checks how the reward names in a mail become goods numbers and pictures, and what a missing text
 * asset yields. Each test case has its own WindowGame, whose host collects the errors that both
 * tests read.
 */
using Velmora.ClientCore.Resources;
using Velmora.Economy.Wallet;
using Velmora.Tests.AppShell;

namespace Velmora.Tests.Economy;

public sealed class GoodsPictureTests : IDisposable
{
    private readonly WindowGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The names are matched by exact case, so "Coin" is as unknown as null: both give -1 and no
    /// picture, and neither may log an error.
    /// </summary>
    [Theory]
    [InlineData("coin", GoodsId.Coin)]
    [InlineData("energy", GoodsId.Life)]
    [InlineData("cash", GoodsId.Cash)]
    [InlineData("energy_infinite", GoodsId.InfiniteLife)]
    [InlineData("rocket", GoodsId.Rocket)]
    [InlineData("bomb", GoodsId.Bomb)]
    [InlineData("disco", GoodsId.ColourBomb)]
    [InlineData("hammer", GoodsId.Hammer)]
    [InlineData("cropper", GoodsId.Row)]
    [InlineData("weight", GoodsId.Column)]
    [InlineData("block_buster", GoodsId.BigBomb)]
    [InlineData("Coin", -1)]
    [InlineData(null, -1)]
    public void AMailShowsWhatItBrings(string? reward, int goods)
    {
        Assert.Equal(goods, MatchUI_Utils.ParseEmailRewardType(reward));
        Assert.Equal(goods > 0, MatchUI_Utils.GetSpriteByEmailRewardType(reward) != null);
        Assert.Empty(game.Game.Host.Errors);
    }

    [Fact]
    public void AMissingTextIsEmptyAndSaysWhatIsMissing()
    {
        Assert.Equal("", AssetLoaderUtils.GetText("levels", "none"));
        Assert.Contains("levels/none load assetbundle failed!", Assert.Single(game.Game.Host.Errors));
    }
}
