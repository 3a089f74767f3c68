using Velmora.AppShell.Windows;
using Velmora.Economy.Shop;
using Velmora.Tests.AppShell;
using Velmora.Tests.ClientCore.Storage;

namespace Velmora.Tests.Economy;

public sealed class OfferTests
{
    [Theory]
    [InlineData(2002, 10, "(300, 10) (100, 1)")]
    [InlineData(1000, 5, "(100, 3)")] // No moves among them: the usual number.
    [InlineData(-1, 5, "")]
    public void AnOfferHoldsWhatItsRowSays(int offer, int moves, string items)
    {
        using var game = new WindowGame();
        Saves.Load();
        Assert.Equal(moves, PopWindowBuilder.GetMoveCount(offer));
        Assert.Equal(items, string.Join(' ', PopWindowBuilder.GetABTestItemData(offer)));
    }
}
