/*
 * Checks when the starter pack is offered by itself and how its time runs out. The first test sets
 * level, revenue and state, then asks StarterPackUtils, whose answer may also change the state.
 * The second starts the offer, opens its window and moves the clock to the last second, then lets
 * the game run past the end.
 */
using Velmora.AppShell.Services;
using Velmora.AppShell.Windows;
using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Economy.Shop;
using Velmora.Tests.AppShell;
using Velmora.Tests.ClientCore.Storage;

namespace Velmora.Tests.Economy;

public sealed class StarterPackTests : IDisposable
{
    private readonly WindowGame game = new();

    public StarterPackTests() => Saves.Load();

    public void Dispose() => game.Dispose();

    /// <summary>The offer is made once, above its level, and not to those who had paid when it was first due.</summary>
    [Theory]
    [InlineData(12, StarterPackState.Undecided, 0, false, StarterPackState.Undecided)]
    [InlineData(13, StarterPackState.Undecided, 0, true, StarterPackState.Undecided)]
    [InlineData(13, StarterPackState.Undecided, 99, false, StarterPackState.Settled)]
    [InlineData(13, StarterPackState.Promised, 99, true, StarterPackState.Promised)]
    [InlineData(13, StarterPackState.Running, 0, false, StarterPackState.Running)]
    [InlineData(13, StarterPackState.TooLate, 0, false, StarterPackState.TooLate)]
    public void ItIsOfferedToSome(int level, StarterPackState state, ulong cents, bool isOffered, StarterPackState after)
    {
        ModuleCaller.getLevel = () => level;
        StorageManager.Instance.GetStorage<StorageCommon>().RevenueUSDCents = cents;
        StarterPackUtils.State = state;
        // The state is compared after this call because the call itself can change it: at level 13
        // an undecided player with 99 cents becomes Settled. One who was already Promised the
        // offer still gets it despite the 99 cents, and an offer to an undecided player leaves him
        // Undecided.
        Assert.Equal(isOffered, StarterPackUtils.Check_If_Should_Auto_Show_StarterPack());
        Assert.Equal(after, StarterPackUtils.State);
    }

    [Fact]
    public void ItRunsOutWhileThePlayerLooksAtIt()
    {
        // Called for its effect, so the result is dropped.
        StarterPackUtils.ShouldShowStarterPackButton();
        var offer = PopWindowBuilder.Pop(PopName.GameBundlePackPanel);
        // The offer lasts 24 hours, or 86400 seconds, so one second is left after this jump.
        game.Game.Host.Clock.Advance(TimeSpan.FromSeconds(86399));
        Assert.Equal("00:00:01", GameBundlePackPanelController.GetTimeString(out bool isOver));
        Assert.False(isOver);

        game.Game.Run(2.1);
        Assert.Equal("00:00:00", GameBundlePackPanelController.GetTimeString(out isOver));
        // The state turns to Over while the window that the player has open is not ended.
        Assert.Equal((true, StarterPackState.Over, false), (isOver, StarterPackUtils.State, offer.IsOver));
    }
}
