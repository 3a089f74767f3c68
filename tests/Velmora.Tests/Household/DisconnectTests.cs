using Velmora.ClientCore.Storage;
using Velmora.ClientCore.Storage.Records;
using Velmora.Net.Account;

namespace Velmora.Tests.Household;

/// <summary>Anna has connected at the desk, leaves, and somebody else goes on there.</summary>
public sealed class DisconnectTests : IDisposable
{
    private const string Home = "UIChapterSelect";
    private const string Question = "ProfileSelectPanel";

    private readonly Machine desk = new();

    public DisconnectTests()
    {
        desk.Play();
        desk.Connect();
        desk.Coins = 9000;
    }

    public void Dispose() => desk.Dispose();

    /// <summary>She is asked only if somebody has played as a guest since then, and about no game a second time.</summary>
    [Fact]
    public void TheGuestHasAGameOfHisOwn()
    {
        ulong anna = GetPlayer();
        Disconnect();
        desk.Play();
        Assert.Equal((Home, 9000), (desk.Shown, desk.Coins));
        Assert.NotEqual(anna, GetPlayer());

        desk.Connect();
        Assert.Equal((Home, 9000, anna), (desk.Shown, desk.Coins, GetPlayer()));
        desk.Coins = 9500;
        Disconnect();
        desk.Play();
        desk.Coins = 3;
        desk.Close();
        desk.Connect();
        Assert.EndsWith(Question, desk.Shown, StringComparison.Ordinal);
        desk.Click(Question, "BgImage0/GreenImage");
        desk.Run(4);
        Assert.Equal((9500, anna), (desk.Coins, GetPlayer()));

        desk.Run(12);
        Disconnect();
        desk.Play();
        Assert.Equal((Home, 3), (desk.Shown, desk.Coins));
        desk.Connect();
        Assert.Equal((Home, 9500), (desk.Shown, desk.Coins));
    }

    private void Disconnect()
    {
        bool? works = null;
        desk.Do(() => AccountManager.Instance.LogoutWithFacebook(answer => works = answer));
        desk.RunUntil(() => works != null, atMost: 70);
        Assert.True(works);
        desk.Run(2);
    }

    private ulong GetPlayer() => desk.Do(static () => StorageManager.Instance.GetStorage<StorageCommon>().PlayerId);
}
