/*
 * Checks what GamePauseManager calls when the player comes back to the game. Without a notice the
 * Returned callbacks get the seconds away; after GameLeadPause the callbacks given with the notice
 * run instead, once.
 */
using Velmora.AppShell.Leaving;

namespace Velmora.Tests.AppShell;

public sealed class LeavingTests : IDisposable
{
    private readonly WindowGame game = new();

    public void Dispose() => game.Dispose();

    /// <summary>Seconds between the notice that the game opens another screen and the leaving; none without a notice.</summary>
    [Theory]
    [InlineData(null, "300")]
    [InlineData(1, "first second")]
    [InlineData(60, "first second")] // The screen was slow to come up.
    public void OnlyPlayersWhoLeftByThemselvesAreGreeted(int? notice, string heard)
    {
        var pauses = GamePauseManager.Instance;
        var calls = new List<string>();
        pauses.Returned.Add(seconds => calls.Add($"{seconds}"));
        if (notice is { } seconds)
        {
            // The second GameLeadPause replaces the callback of the first, while AddCallback adds
            // to it, so "lost" must not be heard.
            pauses.GameLeadPause(() => calls.Add("lost"));
            pauses.GameLeadPause(() => calls.Add("first"));
            pauses.AddCallback(() => calls.Add("second"));
            game.Game.Host.Clock.Advance(TimeSpan.FromSeconds(seconds));
        }

        Leave(300);
        Assert.Equal(heard, string.Join(' ', calls));

        calls.Clear();
        // The notice is used up by the first return, so this one is reported with its seconds.
        Leave(5);
        Assert.Equal(["5"], calls);
    }

    private void Leave(int seconds)
    {
        game.Game.Game.SetAway(true);
        game.Game.Host.Clock.Advance(TimeSpan.FromSeconds(seconds));
        game.Game.Game.SetAway(false);
    }
}
