using Ostrel.Hosting;
using Velmora.Economy.Letters;
using Velmora.Economy.Wallet;
using Velmora.Social.Facebook;

namespace Velmora.Tests.Household;

/// <summary>A guest has seen his letters, and goes on as somebody who has had the same ones.</summary>
public sealed class LetterAcrossGamesTests : IDisposable
{
    private readonly Machine desk = new();
    private readonly Machine sofa;

    public LetterAcrossGamesTests() => sofa = new Machine(desk);

    public void Dispose()
    {
        sofa.Dispose();
        desk.Dispose();
    }

    [Fact]
    public void ALetterComesOnceToAnAccount()
    {
        desk.Connect();
        desk.TakeLetter("welcome");
        int coins = desk.Coins;
        desk.Close();

        sofa.Play();
        sofa.AskForLetters();
        sofa.Do(static () => FBBtnController.Instance.clickFacebookLogin("settings"));
        sofa.Run(1);
        sofa.Do(static () => MailModel.Instance.ShowEmailPanel(""));
        sofa.Run(1);

        // Whoever leaves a letter takes what is in it.
        while (sofa.Shown.Contains("Panel", StringComparison.Ordinal))
        {
            sofa.Do(() => sofa.Windows.Press(Key.Escape));
            sofa.Run(1);
        }

        sofa.AskForLetters();
        Assert.Equal((coins, 1), (sofa.Coins, sofa.Do(static () => MUserInfoManager.Instance.GetGoodsCount(GoodsId.Rocket))));
    }
}
