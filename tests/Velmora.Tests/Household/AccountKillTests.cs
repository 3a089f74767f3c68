namespace Velmora.Tests.Household;

public sealed class AccountKillTests
{
    /// <summary>The guest's game and the account's lie on one disk in that moment.</summary>
    [Fact]
    public void ASuddenEndOnTheWayToAnAccountMixesNoGames() => Assert.Empty(AccountKills.ConnectAgain(keepsOnline: true).Faults);
}
