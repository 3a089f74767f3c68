/*
 * Plays ten minutes of game time against a server that fails at random, earning a coin each
 * second, and checks that the server ends up with the version of the local save.
 */
using Velmora.ClientCore.Storage;
using Velmora.Net.Calls;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Net;

/// <summary>One call in five goes wrong, each time in another way.</summary>
public sealed class BadLineTests : IDisposable
{
    private readonly OnlineGame online = new();

    public void Dispose() => online.Dispose();

    [Fact]
    public void TenMinutesOnABadLineCostNothing()
    {
        online.Server.Trouble = new Random(5);
        online.LogIn();
        for (int second = 0; second < 600; second++)
        {
            OnlineGame.Coins++;
            online.Game.Run(1);
            // Second 0 counts, too, so the clock leaps ten times.
            if (second % 60 == 0)
            {
                // The token ends, too.
                online.Game.Host.Clock.Advance(TimeSpan.FromHours(2));
            }
        }

        // The closing call needs a faultless server, and the 45 seconds leave time for unsent
        // changes.
        online.Server.Trouble = null;
        online.Game.Run(45);
        Assert.DoesNotContain("conflict", online.TakeNews());
        Assert.True(APIManager.Instance.HasLogin);
        Assert.Equal(StorageManager.Instance.LocalVersion, online.Server.Call<SGetProfile>(new CGetProfile()).Reply.Profile.Version);
        Assert.Empty(online.Game.Host.Errors);
    }
}
