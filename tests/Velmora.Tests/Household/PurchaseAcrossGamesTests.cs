using Ostrel.Preferences;
using Velmora.Economy.Shop;
using Velmora.Social.Facebook;
using VornixSDK.Network.API.Protocol;

namespace Velmora.Tests.Household;

/// <summary>What a player has paid for reaches him, whichever account and game he has gone on with meanwhile.</summary>
public sealed class PurchaseAcrossGamesTests : IDisposable
{
    private const string CoinPack = "velmora.coins1";

    private readonly Machine desk = new();
    private readonly Machine sofa;

    public PurchaseAcrossGamesTests()
    {
        sofa = new Machine(desk);
        desk.Connect();
        desk.Coins = 100;
        desk.Close();
    }

    public void Dispose()
    {
        sofa.Dispose();
        desk.Dispose();
    }

    /// <summary>The server has verified it for the guest, and the guest is somebody else now.</summary>
    [Fact]
    public void APurchaseWhoseAnswerWasLostComesAlong()
    {
        sofa.Play();
        BuyWithoutAnswer();
        sofa.Click("GameBuyFailPanel", "btn_confirm/GreenImage");
        sofa.Do(static () => FBBtnController.Instance.clickFacebookLogin("settings"));
        sofa.Run(3);
        LookIntoARoom();
        Assert.Equal(600, sofa.Coins);
    }

    /// <summary>The server has verified it for the account. On this computer nobody but the store knows of it any more, and the player is a guest again.</summary>
    [Fact]
    public void APurchaseWhoseAnswerWasLostOutlivesTheDataFolder()
    {
        sofa.Play();
        int coins = sofa.Coins;
        sofa.Connect();
        BuyWithoutAnswer();
        sofa.Do(sofa.Game.Game.Dispose);
        Array.ForEach(["Preferences", "Protected"], folder => Directory.Delete(Path.Combine(sofa.Game.Host.DataFolder, folder), recursive: true));
        sofa.Play();
        LookIntoARoom();
        Assert.Equal(coins + 500, sofa.Coins);
    }

    /// <summary>An earlier attempt came to nothing. The folder that is brought back may know of that one, but not of the purchase.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnAttemptThatWasCancelledBlocksNothing(bool isKnown)
    {
        sofa.Play();
        int coins = sofa.Coins;
        string folder = Path.Combine(sofa.Game.Host.DataFolder, "Preferences"), copy = folder + ".copy";
        if (isKnown)
        {
            sofa.Buy(CoinPack, "CancelBtn");
        }

        sofa.Do(() =>
        {
            PreferenceStore.Save();
            Directory.CreateDirectory(copy);
            Array.ForEach(Directory.GetFiles(folder), file => System.IO.File.Copy(file, Path.Combine(copy, Path.GetFileName(file))));
        });
        if (!isKnown)
        {
            sofa.Buy(CoinPack, "CancelBtn");
        }

        BuyWithoutAnswer();
        sofa.Do(sofa.Game.Game.Dispose);
        Directory.Delete(folder, recursive: true);
        Directory.Move(copy, folder);
        sofa.Play();
        LookIntoARoom();
        Assert.Equal(coins + 500, sofa.Coins);
    }

    private void BuyWithoutAnswer()
    {
        sofa.Line.Answer<CVerifyPayment, SVerifyPayment>(request =>
        {
            sofa.Line.Call<SVerifyPayment>(request);
            return (ErrorCode.HttpError, new SVerifyPayment());
        });
        sofa.Buy(CoinPack);
        sofa.Line.Answer<CVerifyPayment, SVerifyPayment>(null);
    }

    /// <summary>Where the game looks for purchases that are still to come.</summary>
    private void LookIntoARoom()
    {
        sofa.Do(static () => PurchaseProcess.RequestUnfulfilledPaymentsAndTryVerify(""));
        sofa.Run(1);
    }
}
